import type { Data, Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, workingCopy } from '../../utils';
import { views } from '../../views';
import { drawPatientSelect } from '../accounts/patientSelect';

interface Options {
  el: HTMLElement;
  accountElectronicHealthRecord?: Data<'AccountElectronicHealthRecord'>;
}

/** The screen under an account that shows the health record of one of its people: its entries, or its charts. */
export class AccountElectronicHealthRecord extends Controller {
  private opened?: { el: HTMLElement; account: Composite };

  handleSetViewQov({ el, accountElectronicHealthRecord: record }: Options, cb?: () => void): void {
    const account = record?.account_electronic_health_record_account;
    if (!account) return controller('App').init('Patient');
    this.opened = { el, account };
    workingCopy('AccountElectronicHealthRecord').write(record);
    cb?.();
  }

  handleSetViewElectronicHealthRecord(): void {
    this.openPane('ehr', (el, electronic_health_record_person_id) =>
      newController('ElectronicHealthRecord').handleSetView(
        { el, electronicHealthRecord: { electronic_health_record_person_id } },
        () => controller('PopUp').handleSetViewLocal('%stringz_electronichealthrecord_updated%'),
      ),
    );
    controller('App').setViewQovDescription('ElectronicHealthRecord');
  }

  handleSetViewElectronicHealthRecordDashboard(): void {
    this.openPane('dashboard', (el, electronic_health_record_dashboard_person_id) =>
      controller('ElectronicHealthRecordDashboard').handleSetView({
        el,
        electronicHealthRecordDashboard: { electronic_health_record_dashboard_person_id },
      }),
    );
    controller('App').setViewQovDescription('ElectronicHealthRecordDashboard');
  }

  handleGoBack(): void {
    controller('App').init('Account', { account: this.opened?.account });
  }

  /** All is drawn anew, so nothing of the person chosen before stands under a select that has not answered. */
  private openPane(pane: 'ehr' | 'dashboard', drawPane: (el: HTMLElement, personId?: Id) => void): void {
    if (!this.opened) return;
    const { el, account } = this.opened;
    draw(el, views.AccountElectronicHealthRecord.content);
    const host = find(el, `#accountelectronichealthrecord-${pane}`);
    drawPatientSelect({ el: find(el, '#accountelectronichealthrecord-patient'), account }, ({ person }) =>
      drawPane(host, person.person_id),
    );
  }
}
