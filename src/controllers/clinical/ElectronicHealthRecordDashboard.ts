/*
 * Draws the dashboard's frame and hands one person's id to four chart controllers, each with the
 * host element it is to fill. The charts share nothing but that id, so one can be added or taken
 * out without touching the others.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw } from '../../utils';
import { views } from '../../views';

interface Options {
  el: HTMLElement;
  electronicHealthRecordDashboard: Data<'ElectronicHealthRecordDashboard'>;
}

/** One person's vital signs over time. Each chart draws when its own answer is there. */
export class ElectronicHealthRecordDashboard extends Controller {
  handleSetView({ el, electronicHealthRecordDashboard }: Options): void {
    const person = electronicHealthRecordDashboard.electronic_health_record_dashboard_person_id;
    // Searches `el` at the moment of the call, so it finds a host only after `draw` has put the
    // frame there. The charts must therefore be started after it.
    const host = (name: string) => find(el, `#electronichealthrecorddashboard-${name}`);
    draw(el, views.ElectronicHealthRecordDashboard.content);
    controller('ChartBloodPressure').handleSetView({
      el: host('bloodpressure'),
      chartBloodPressure: { chart_blood_pressure_person_id: person },
    });
    controller('ChartBmi').handleSetView({ el: host('bmi'), chartBmi: { chart_bmi_person_id: person } });
    controller('ChartBloodGlucose').handleSetView({
      el: host('bloodglucose'),
      chartBloodGlucose: { chart_blood_glucose_person_id: person },
    });
    controller('ChartUrineLevel').handleSetView({
      el: host('urinelevel'),
      chartUrineLevel: { chart_urine_level_person_id: person },
    });
  }
}
