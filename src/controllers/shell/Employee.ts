import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class Employee extends Controller {
  getEmployee(record: Rec<'Employee'>, cb: Callback<Rec<'Employee'>>): void {
    record.get(record, cb);
  }
}
