import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, escapeText, fill, isSameId, noteAct } from '../../utils';
import { views } from '../../views';
import { main } from './main';
import { TOP_DASHBOARD } from './navigation';

function setCurrentLocation(location?: Data<'Pos'>): void {
  main.location = location ? String(location.pos_id) : null;
  main.locationName = location?.pos_location ?? null;
}

/** The practice's name and the location menu, in the top right corner. */
export class UserBarQov extends Controller {
  cache: { menu?: HTMLElement } = {};

  handleSetView({ el }: { el: HTMLElement }): void {
    const practiceName = controller('Session').getEmployer()?.employer_practice?.practice_name;
    draw(el, fill(views.UserBarQov.content, { 'app-user': escapeText(practiceName) }));
    // Who may view nothing has nothing to narrow down, and the server may refuse them the locations.
    if (!controller('UserPrivilege').holds(TOP_DASHBOARD, 'VIEW')) return;
    this.cache.menu = find(el, '#userbar-meta-location');
    this.setViewMenu();
  }

  /** After the list has changed. A location that is gone must not go on filtering every search unseen. */
  followLocations(locations: Data<'Pos'>[]): void {
    setCurrentLocation(locations.find(({ pos_id }) => isSameId(pos_id, main.location)));
    if (locations.length) this.setViewMenu();
    else this.cache.menu?.replaceChildren();
  }

  private setViewMenu(): void {
    if (!this.cache.menu) return;
    controller('PracticeLocation').handleSetViewSelectMenu(
      this.cache.menu,
      main.location,
      false,
      (error, value, location) => {
        setCurrentLocation(location);
        if (!main.locationCb) return;
        noteAct();
        main.locationCb(error, value, location);
      },
    );
  }
}
