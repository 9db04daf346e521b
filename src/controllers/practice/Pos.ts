/*
 * Reads the locations of the session's practice and gives the dialog for removing one its text.
 * fetchLocations answers null on an error and an empty list when the answer holds no locations, so
 * a caller can tell the two apart.
 */
import { type Callback, type Data, SESSION_PRACTICE } from '../../models';
import { bound, Store } from '../../utils';
import { views } from '../../views';
import { RemovalDialog } from '../core/panes';

/** Reads and removes the practice's places of service, its locations. */
export class Pos extends RemovalDialog<Data<'Pos'>> {
  protected getViewOptions({ pos_location }: Data<'Pos'>): string {
    return bound(views.Pos.contentOptions, { tmp_pos_location: pos_location });
  }

  fetchLocations(cb: Callback<Data<'Pos'>[]>): void {
    this.getPos(Store.Pos({ pos_practice_number: SESSION_PRACTICE }), (error, answer) => {
      cb(error, error ? null : (answer?.pos_result ?? []));
    });
  }
}
