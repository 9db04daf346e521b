import type { Data } from '../../models';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

export class EmployerClaim extends Controller {
  getDataFromUi(container: Element, message: Element | null): Data<'EmployerClaim'> | undefined {
    const { dateCheck, passesChecks, requiredCheck } = utils.validation;
    const claim = getDataFromUi(container, Store.EmployerClaim());
    const fields = ['employer_claim_injury_date'] as const;
    const passes = passesChecks(container, message, [
      requiredCheck(claim, ['employer_claim_number', ...fields]),
      dateCheck(claim, fields),
    ]);
    return passes ? Store.sterilize('EmployerClaim', claim) : undefined;
  }
}
