/*
 * Serves the practice's locations as a settings pane, a select, a menu, a multiple select and a
 * plain lookup. The selects and the lookup go through `withLocations`, which hands the cached list
 * and a way to fetch it to `drawFromKept`; the pane fetches through the same private method. A
 * fetch that yields locations replaces the cached list and informs the user bar, so later draws
 * start from that array. Drawing is left to `PosList`, and writing to `Pos` and `PosNew`.
 */
import type { Callback, Data } from '../../models';
import { resolveTarget, type Target } from '../../toolkit';
import { Controller, controller, isSameId, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';
import { drawFromKept, type OnMissing, type Preselection } from '../core/choices';
import { openPane } from '../core/panes';
import { type LocationCallback, main } from '../shell/main';

type Location = Data<'Pos'>;

/** Right after the select is drawn, with every location; then at each choice, as a `LocationCallback`. */
export type LocationSelectCallback = (
  ...answer:
    | [error: null, value: null, locations: Location[], action: 'all']
    | [error: string | null, value: string | null, location: Location | undefined, action: undefined]
) => void;

/** The settings pane of locations, and the location selects of every screen, which share one list. */
export class PracticeLocation extends Controller {
  /**
   * `reload` is absent until the pane has been opened, so its callers must allow for that.
   */
  cache: { posResult: Location[]; reload?: () => void } = { posResult: [] };

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.reload = openPane<Location>(
      el,
      {
        markup: wrapped(views.PracticeLocation),
        fetch: (done) => this.fetch(done),
        setViewTable: (el, posListResults, done) => controller('PosList').setViewTable({ el, posListResults }, done),
        // Removing is a write that sets `pos_active` to false, sent with just the id beside it; no
        // delete request is made here.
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
    val: Preselection<Location>,
    label: boolean,
    cb: LocationSelectCallback,
    onMissing?: OnMissing,
  ): void {
    this.withLocations(target, val, onMissing, (el, posListResults, chosen) => {
      // `PosList` answers with three values. The explicit fourth, `undefined`, lets a caller tell
      // a choice from the 'all' call by testing `action`.
      controller('PosList').setViewSelect({ el, posListResults, chosen, label }, (error, value, location) =>
        cb(error, value, location, undefined),
      );
      cb(null, null, posListResults, 'all');
    });
  }

  handleSetViewSelectMenu(target: Target, val: Preselection<Location>, label: boolean, cb: LocationCallback): void {
    // The menu has no room for a note, and is drawn again on the next screen.
    const onMissing = () => resolveTarget(target)?.replaceChildren();
    this.withLocations(target, val, onMissing, (el, posListResults, chosen) =>
      controller('PosList').setViewSelectMenu({ el, posListResults, chosen, label }, cb),
    );
  }

  handleSetViewSelectMulti(
    { elId, val }: { elId: Target; val?: Preselection<Location> },
    cb: (error: null, picks: Location[]) => void,
  ): void {
    this.withLocations(elId, val, undefined, (el, posListResults, chosen) =>
      controller('PosList').setViewSelectMulti({ el, posListResults, chosen }, cb),
    );
  }

  /** The wanted location if the practice still lists it, else the user bar's, if any. */
  handleFindListed(target: Target, val: Preselection<Location>, cb: (location?: Location) => void): void {
    // Nothing is drawn here: the callback only tells that the list is there. `wanted` is matched
    // by reference, so an object that is not in the cached list fails. With 3 and 4 listed, a
    // wanted 9 falls through to the user bar's 4.
    this.withLocations(target, val, undefined, (_el, _offered, wanted) => {
      const { posResult: listed } = this.cache;
      cb(listed.find((one) => one === wanted) ?? listed.find(({ pos_id }) => isSameId(pos_id, main.location)));
    });
  }

  private withLocations(
    target: Target,
    val: Preselection<Location>,
    onMissing: OnMissing | undefined,
    setView: (el: HTMLElement, locations: Location[], chosen?: Location | null) => void,
  ): void {
    const list = {
      kept: this.cache.posResult,
      fetch: (cb: Callback<Location[]>) => this.fetch(cb),
      val,
      idOf: (location: Location) => location.pos_id,
      nameOf: (location: Location) => location.pos_location,
    };
    drawFromKept(target, list, setView, onMissing);
  }

  private fetch(cb: Callback<Location[]>): void {
    controller('Pos').fetchLocations((error, locations) => {
      // A failed fetch keeps the earlier list, while an empty array is truthy and replaces it. The
      // cache is set before `cb` runs, because `handleFindListed` reads it from inside its
      // callback.
      if (locations) {
        this.cache.posResult = locations;
        controller('UserBarQov').followLocations(locations);
      }
      cb(error, locations);
    });
  }
}
