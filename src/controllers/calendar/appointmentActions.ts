/** Carries out what was chosen in an appointment's dialog. */

import type { Data } from '../../models';
import { locationOf } from '../../models/accounts/reference';
import { type Appointment, NO_STATUS } from '../../models/calendar/appointments';
import { awaited, controller, newController, Store, utils, written } from '../../utils';
import { fullNameOf } from '../accounts/people';
import type { BillData, Header } from '../bills/billInProgress';
import { chosenType } from '../bills/payer';
import { readDraft } from '../core/drafts';
import { main } from '../shell/main';
import { dayOf } from './periods';

export type AppointmentAction = 'account' | 'claim' | 'status' | 'delete';

/** `onChange` follows a status change or a deletion, with its failure if it has failed. */
export function handleScheduleInteraction(
  entry: Appointment,
  action: AppointmentAction,
  onChange: (error: string | null) => void,
): void {
  const schedule_edit_id = entry.schedule_schedule?.schedule_id;
  const schedule_edit_status = entry.schedule_status?.schedule_status_id || NO_STATUS;
  if (action === 'account') openAccount(entry);
  else if (action === 'claim') openBill(entry);
  else {
    const change = action === 'status' ? { schedule_edit_status } : { schedule_edit_active: false };
    const ends = written({ patient: fullNameOf(entry.schedule_person), onEnd: onChange });
    controller('ScheduleEdit').setScheduleEdit(Store.ScheduleEdit({ schedule_edit_id, ...change }), ends);
  }
}

function openAccount({ schedule_account: account, schedule_person: patient }: Appointment): void {
  controller('Account').handleOpenAccount({ account, personId: patient?.person_id });
}

function openBill(entry: Appointment): void {
  const { schedule_claim_cache_uuid: draftUuid, schedule_claim_bill_uuid: billUuid } = entry.schedule_claim || {};
  const patient = fullNameOf(entry.schedule_person);
  if (draftUuid) resumeDraft(draftUuid);
  else if (billUuid) controller('Bill').handleDoOpenBill(billUuid);
  else newController('BillType').handleSetView({ patient }, (_, type) => startBill(entry, type));
}

/** The draft stays on the server until the bill is submitted, saved again or discarded. */
function resumeDraft(uuid: string): void {
  readDraft('BillNew', uuid, (draft) =>
    controller('BillNew').handleOpenStored({
      ...draft,
      bill_new_cache_uuid: uuid,
      bill_new_type: chosenType(draft),
    }),
  );
}

/** A visit that is still to come can be prepared. One location's calendar shows that location's appointments alone. */
function visitOf(entry: Appointment, { bill_new_account, bill_new_bill_meta }: BillData): Header {
  return {
    bill_meta_dos: dayOf(entry) || utils.datetime.today(),
    bill_meta_pos_id:
      bill_new_bill_meta?.bill_meta_pos_id || main.location || locationOf(bill_new_account?.account_uuid),
  };
}

/** The bill opens as it comes: only the server writes its link to the appointment. */
function startBill(entry: Appointment, type: Data<'BillType'>): void {
  const request = Store.ScheduleClaimNew({
    schedule_claim_new_schedule_id: entry.schedule_schedule?.schedule_id,
    schedule_claim_new_bill_type: type,
  });
  const open = (answer: Data<'ScheduleClaimNew'> | null) => {
    const bill = answer?.schedule_claim_new_bill_new;
    if (!bill) return;
    const bill_new_type = bill.bill_new_type?.bill_type_id ? bill.bill_new_type : type;
    controller('BillNew').handleSetViewBillNew({ ...bill, bill_new_type }, visitOf(entry, bill));
  };
  controller('ScheduleClaimNew').setScheduleClaimNew(request, awaited(open));
}
