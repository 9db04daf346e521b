import { findAll, hide } from '../../toolkit';
import { Controller, controller, draw, escapeText, fill, utils } from '../../utils';
import { views } from '../../views';
import { main } from './main';

const TILES_TO_A_ROW = 3;
const RESIZE_CALLBACK = 'Dashboard_handleUpdateHeights';

const visibleTiles = () => findAll(document, '.dashboard-tile-widget:not(.display-none)');

function updateHeights(): void {
  const tiles = visibleTiles();
  for (const tile of tiles) tile.style.height = '';
  const tallest = Math.max(...tiles.map((tile) => tile.offsetHeight));
  for (const tile of tiles) tile.style.height = `${tallest}px`;
}

function layOutTiles(): void {
  visibleTiles().forEach((tile, i) => {
    if (utils.calculate.isMultipleOfThing(i + 1, TILES_TO_A_ROW)) hide(document.getElementById(`${tile.id}-spacer`));
  });
  updateHeights();
  if (!main.windowResizeCbIn(RESIZE_CALLBACK)) main.windowResizeCb[RESIZE_CALLBACK] = updateHeights;
}

function greeting(hour: number): string {
  if (hour >= 1 && hour <= 11) return '%stringz_app_goodmorning%';
  return hour >= 12 && hour <= 17 ? '%stringz_app_goodafternoon%' : '%stringz_app_goodevening%';
}

/** The top dashboard, where a login leads: the day's greeting and one tile for each area. */
export class Dashboard extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const session = controller('Session');
    session.validateSession();

    const practiceName = escapeText(session.getEmployer()?.employer_practice?.practice_name);
    const content = fill(views.Dashboard.content, {
      dashboard_welcome: `${greeting(new Date().getHours())} ${practiceName}`,
      qov_img: views.Image.iconQovPng,
      ct_img: views.Image.iconCtPng,
      pp_img: views.Image.iconPpPng,
      settings_img: views.Image.iconSettingsPng,
      bureau_img: views.Image.iconBureauPng,
      logout_img: views.Image.iconLogoutPng,
    });
    draw(el, fill(views.Dashboard.wrapper, { 'dashboard-logo': views.Image.logoPng, 'dashboard-content': content }));
    layOutTiles();
    cb?.();
    controller('Notification').handleSetView();
  }

  hanldeDoTileUi(screen: string): void {
    controller('App').init(screen);
  }
}
