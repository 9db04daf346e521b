import type { Data } from '../../models';
import { dropControllers } from '../../utils';
import { Navigation } from './navigation';

type ResizeCallback = (width: number, height: number) => void;

/** `value` is the chosen option's: a location's id, or "Default" for none. */
export type LocationCallback = (error: string | null, value: string | null, location?: Data<'Pos'>) => void;

/** The state that all screens share and that lives as long as the page. */
export const main = {
  navigation: new Navigation(),
  /** The id of the location chosen in the user bar. Searches, lists and reports filter by it. */
  location: null as string | null,
  locationName: null as string | null,
  /** The current screen's listener for changes of the location; every screen change clears it. */
  locationCb: null as LocationCallback | null,
  /** Display preferences that hold until the next login. */
  uiSettings: {} as Record<string, boolean | undefined>,
  windowResizeCb: {} as Record<string, ResizeCallback>,

  windowResizeCbIn(name: string): boolean {
    return Object.hasOwn(main.windowResizeCb, name);
  },

  windowResize(body: HTMLElement): void {
    for (const cb of Object.values(main.windowResizeCb)) cb(body.clientWidth, body.clientHeight);
  },

  /** At login. Every controller goes, not just the pickers: screens remember their last arguments, patients included. */
  clearCache(): void {
    main.location = null;
    main.locationName = null;
    main.locationCb = null;
    main.uiSettings = {};
    main.windowResizeCb = {};
    dropControllers();
  },
};
