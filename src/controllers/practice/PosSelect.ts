/*
 * Fetches the practice's locations, draws them as a select in a picker, and supplies the preview
 * of a location. Choosing passes the location to choose, and applying is a separate step that goes
 * through apply; both, like open, come from PreviewPicker.
 */
import type { Callback, Data } from '../../models';
import { bound, controller, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerSelect, drawSelect } from '../core/choices';
import { PreviewPicker } from '../core/pickers';

type Location = Data<'Pos'>;

/** The location picker. It always asks the server, and leaves the cache of the selects alone. */
export class PosSelect extends PreviewPicker<Location> {
  readonly handleDoSelectPosUi = answerSelect;

  handleSetView({ el }: { el: HTMLElement }, cb: Callback<Location>): void {
    // Opening waits for the answer, as open is called in here and not in handleSetView itself; a
    // null list gives a select without rows.
    const setView = (locations: Location[] | null) =>
      drawSelect(
        this.open(el, views.PosSelect.wrapper, cb),
        {
          template: views.PosList.selectFunct,
          id: 'posselect',
          handler: 'PosSelect.handleDoSelectPosUi',
          rows: locations ?? [],
          textOf: (location) => location.pos_location,
        },
        (_, location) => this.choose(location),
      );
    controller('Pos').fetchLocations(whileLoading(el, orReport(setView)));
  }

  handleDoApplyPosSelectUi(): void {
    this.apply();
  }

  protected getViewPreview(location: Location): string {
    return bound(views.PosSelect.content, Store.Pos(location));
  }
}
