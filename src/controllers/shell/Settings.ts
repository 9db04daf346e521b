/*
 * Shows the settings one pane at a time. The hub has to be drawn first, because that stores the
 * element in which the panes are looked up; the menu methods then hand a tab name to one shared
 * routine. The name selects the container, the controller that draws into it and the description
 * shown for it.
 */
import { find, show, showOnly } from '../../toolkit';
import { Controller, type ControllerName, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';
import { settingsPanes } from '../../views/shell/Settings';

type Tab = keyof typeof settingsPanes & ControllerName;

/**
 * All that the hub needs of a pane's controller: that it can draw itself into a given element.
 */
interface Pane {
  handleSetView(args: { el: HTMLElement }, cb: () => void): void;
}

/** The settings hub: one pane at a time, each drawn by the controller that its tab is named after. */
export class Settings extends Controller {
  cache: { el?: HTMLElement } = {};

  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.el = el;
    draw(el, wrapped(views.Settings));
    cb?.();
  }

  handleSetViewPracticeDetails(): void {
    this.openPane('PracticeDetails');
  }

  handleSetViewUserSettings(): void {
    this.openPane('UserSettings');
  }

  handleSetViewPracticeBankDetail(): void {
    this.openPane('PracticeBankDetail');
  }

  handleSetViewTarrifAdjustmentNew(): void {
    this.openPane('TarrifAdjustmentNew');
  }

  handleSetViewPracticeUser(): void {
    this.openPane('PracticeUser');
  }

  handleSetViewPracticeLocation(): void {
    this.openPane('PracticeLocation');
  }

  handleSetViewPracticeContact(): void {
    this.openPane('PracticeContact');
  }

  handleSetViewPracticeScriptZero(): void {
    this.openPane('PracticeScriptZero');
  }

  handleSetViewPracticeBilling(): void {
    this.openPane('PracticeBilling');
  }

  handleSetViewPracticeScheduleStatus(): void {
    this.openPane('PracticeScheduleStatus');
  }

  private openPane(tab: Tab): void {
    // Before the hub is drawn there is nowhere to put a pane, so the call does nothing.
    if (!this.cache.el) return;
    const el = find(this.cache.el, `#${settingsPanes[tab]}`);
    show(el.parentElement);
    showOnly(el);
    // A pane is drawn anew each time. Emptying the others drops their late answers, and any password typed there.
    for (const container of el.parentElement?.children ?? []) container.replaceChildren();
    // Must come after the emptying above, which clears this pane's container too.
    const pane: Pane = newController(tab);
    pane.handleSetView({ el }, () => {});
    controller('App').setViewQovDescription(tab);
  }
}
