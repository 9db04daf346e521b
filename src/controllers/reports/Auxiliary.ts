/*
 * Tells a callback, before returning, whether the session's practice has an auxiliary discipline;
 * without an employer the code is undefined.
 */
import { isAuxiliaryDiscipline } from '../../models/practice/disciplines';
import { Controller, controller } from '../../utils';

export class Auxiliary extends Controller {
  isUserAuxiliary(excludeSome: boolean, cb: (isAuxiliary: boolean) => void): void {
    const code = controller('Session').getEmployer()?.employer_practice?.practice_discipline_code;
    cb(isAuxiliaryDiscipline(code, excludeSome));
  }
}
