/** What the `Account` controller offers to other screens, whether or not its own is drawn. */
import type { Callback, Id } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import { withoutLocation } from '../../models/accounts/reference';
import { awaited, Controller, controller, getDataFromUi, Store, utils, workingCopy } from '../../utils';
import { compositeOfCreate, compositeOfUpdate } from './accountRequests';
import { asWhole, compositeOfDraft } from './composite';

const REFERENCE = ['account_uuid'] as const;

/** The callback of a read that opens the Account screen. Without an account, the screen stays as it is. */
export function openAnswer(): Callback<Composite> {
  return awaited((account) => account && controller('App').init('Account', { account: asWhole(account) }));
}

export const accountSession = workingCopy('Account');

export abstract class AccountOperations extends Controller {
  readonly handleCleanPosFromUuid = withoutLocation;
  readonly handleConvertBillNewToAccount = compositeOfDraft;
  readonly handleConvertPatientNewToAccount = compositeOfCreate;
  readonly handleConvertPatientEditToAccount = compositeOfUpdate;

  /** The header that the form holds; nothing when its reference is missing or not allowed. */
  getDataFromUi(form: Element, message: Element | null): AccountHeader | undefined {
    const header = Store.sterilize('Account', getDataFromUi(form, Store.Account()));
    const passes = utils.validation.passesChecks(form, message, [
      utils.validation.requiredCheck(header, REFERENCE),
      {
        fails: () => !!header.account_uuid?.includes('@'),
        fields: REFERENCE,
        key: '%stringz_validation_invalidcharacters%',
      },
    ]);
    return passes ? header : undefined;
  }

  /** Opens the Account screen for an account of which only the reference is known. */
  handleOpenAccount({ account, personId }: { account?: { account_uuid?: string }; personId?: Id }): void {
    controller('AccountFull').fetchComposite(account?.account_uuid, personId, openAnswer());
  }

  /** Only the owner of the open account writes it. */
  setAccountSession(account: Composite): void {
    accountSession.write(account);
  }

  /** Answers at once, with the account that was open last or with nothing. */
  getAccountSession(cb: Callback<Composite>): void {
    cb(null, accountSession.read() ?? null);
  }
}
