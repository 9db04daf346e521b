import type { Data, Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, workingCopy } from '../../utils';
import { views } from '../../views';
import { drawPatientSelect } from '../accounts/patientSelect';

interface Options {
  el: HTMLElement;
  accountElectronicHealthRecord?: Data<'AccountElectronicHealthRecord'>;
}

type Pane = 'ehr' | 'dashboard';

/** The screen under an account that shows the health record of one of its people: its entries, and its charts. */
export class AccountElectronicHealthRecord extends Controller {
  private opened?: { el: HTMLElement; account: Composite; pane: Pane; personId?: Id };

  handleSetViewQov({ el, accountElectronicHealthRecord: record }: Options, cb?: () => void): void {
    const account = record?.account_electronic_health_record_account;
    if (!account) return controller('App').init('Patient');
    this.opened = { el, account, pane: 'ehr' };
    draw(el, views.AccountElectronicHealthRecord.content);
    workingCopy('AccountElectronicHealthRecord').write(record);
    cb?.();
  }

  handleSetViewElectronicHealthRecord(): void {
    this.openPane('ehr');
    controller('App').setViewQovDescription('ElectronicHealthRecord');
  }

  handleSetViewElectronicHealthRecordDashboard(): void {
    this.openPane('dashboard');
    controller('App').setViewQovDescription('ElectronicHealthRecordDashboard');
  }

  handleGoBack(): void {
    controller('Account').reopenAccount();
  }

  /** The other pane stays as it was. Until the select has a patient, each choice of a tab reads the people again. */
  private openPane(pane: Pane): void {
    const { opened } = this;
    if (!opened) return;
    opened.pane = pane;
    showOnly(this.host(pane));
    if (opened.personId) return this.setViewPane();
    drawPatientSelect({ el: this.host('patient'), account: opened.account }, ({ person }) => {
      opened.personId = person.person_id;
      for (const name of ['ehr', 'dashboard'] as const) this.host(name).replaceChildren();
      this.setViewPane();
    });
  }

  private setViewPane(): void {
    const { pane = 'ehr', personId } = this.opened ?? {};
    const el = this.host(pane);
    // Nothing can be typed among the charts, so that a failure there can be mended by reading them again.
    const isUnread = pane === 'dashboard' && el.querySelector('.loading-failure');
    if (el.childElementCount > 0 && !isUnread) return;
    if (pane === 'dashboard') {
      const electronicHealthRecordDashboard = { electronic_health_record_dashboard_person_id: personId };
      return controller('ElectronicHealthRecordDashboard').handleSetView({ el, electronicHealthRecordDashboard });
    }
    const electronicHealthRecord = { electronic_health_record_person_id: personId };
    newController('ElectronicHealthRecord').handleSetView({ el, electronicHealthRecord }, () => {
      controller('PopUp').handleSetViewLocal('%stringz_electronichealthrecord_updated%');
      // The charts are drawn from the entries.
      this.host('dashboard').replaceChildren();
      this.setViewPane();
    });
  }

  private host(name: Pane | 'patient'): HTMLElement {
    return find(this.opened?.el ?? document, `#accountelectronichealthrecord-${name}`);
  }
}
