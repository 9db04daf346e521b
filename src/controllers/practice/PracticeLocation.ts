import type { Callback, Data } from '../../models';
import type { Target } from '../../toolkit';
import { Controller, controller, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { drawFromKept, keptWith, type OnMissing, type Preselection } from '../core/choices';
import { openPane } from '../core/panes';
import type { LocationCallback } from '../shell/main';

type Location = Data<'Pos'>;

/** Right after the select is drawn, with every location; then at each choice, as a `LocationCallback`. */
export type LocationSelectCallback = (
  ...answer:
    | [error: null, value: null, locations: Location[], action: 'all']
    | [error: string | null, value: string | null, location: Location | undefined, action: undefined]
) => void;

/** The settings pane of locations, and the location selects of every screen, which share one list. */
export class PracticeLocation extends Controller {
  cache: { posResult: Location[]; reload?: () => void } = { posResult: [] };

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.reload = openPane<Location>(
      el,
      {
        markup: wrapped(views.PracticeLocation),
        fetch: (done) => this.fetch(done),
        setViewTable: (el, posListResults, done) => controller('PosList').setViewTable({ el, posListResults }, done),
        remove: ({ pos_id }, done) => controller('Pos').setPos(Store.Pos({ pos_id, pos_active: false }), done),
      },
      cb,
    );
  }

  handleDoAddPracticeLocationUi(): void {
    newController('PosNew').handleSetView({}, () => this.cache.reload?.());
  }

  handleSetViewSelect(
    target: Target,
    val: Preselection,
    label: boolean,
    cb: LocationSelectCallback,
    onMissing?: OnMissing,
  ): void {
    this.withLocations(target, val, onMissing, (el, posListResults) => {
      controller('PosList').setViewSelect({ el, posListResults, val, label }, (error, value, location) =>
        cb(error, value, location, undefined),
      );
      cb(null, null, posListResults, 'all');
    });
  }

  handleSetViewSelectMenu(target: Target, val: Preselection, label: boolean, cb: LocationCallback): void {
    this.withLocations(target, val, undefined, (el, posListResults) =>
      controller('PosList').setViewSelectMenu({ el, posListResults, val, label }, cb),
    );
  }

  handleSetViewSelectMulti(
    { elId, val }: { elId: Target; val?: Preselection },
    cb: (error: null, picks: Location[]) => void,
    onMissing?: OnMissing,
  ): void {
    this.withLocations(elId, val, onMissing, (el, posListResults) =>
      controller('PosList').setViewSelectMulti({ el, posListResults, val }, cb),
    );
  }

  private withLocations(
    target: Target,
    val: Preselection,
    onMissing: OnMissing | undefined,
    setView: (el: HTMLElement, locations: Location[]) => void,
  ): void {
    const kept = keptWith(this.cache.posResult, val, (location) => location.pos_id);
    drawFromKept(target, kept, (cb) => this.fetch(cb), setView, onMissing);
  }

  private fetch(cb: Callback<Location[]>): void {
    controller('Pos').fetchLocations((error, locations) => {
      if (locations) {
        this.cache.posResult = locations;
        controller('UserBarQov').followLocations(locations);
      }
      cb(error, locations);
    });
  }
}
