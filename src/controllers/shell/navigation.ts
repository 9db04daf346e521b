export const TOP_DASHBOARD = 'Dashboard';
export const EDITION_DASHBOARD = 'DashboardZephraOnline';

const HISTORY_LENGTH = 9;

/** Where the user is and has been. The names are those asked for, also where the login or a refusal was shown. */
export class Navigation {
  cache = {
    pastController: null as string | null,
    previousController: null as string | null,
    currentController: null as string | null,
    /** Where Home leads. */
    currentDashboard: null as string | null,
    /** Oldest first. */
    navigation: [] as string[],
    currentSubController: null as string | null,
    previousSubController: null as string | null,
  };

  /** Records a move to the named screen, or home, and answers the screen that it leads to. */
  moveTo(requested?: string | null): string {
    const { cache } = this;
    if (requested?.includes('Dashboard')) cache.currentDashboard = requested;
    const target = requested || this.goHome();
    const name = this.leavesReports(target) ? EDITION_DASHBOARD : target;

    cache.pastController = cache.previousController;
    cache.previousController = cache.currentController;
    cache.currentController = name;
    cache.navigation = [...cache.navigation, name].slice(-HISTORY_LENGTH);
    return name;
  }

  moveToTab(name: string): void {
    this.cache.previousSubController = this.cache.currentSubController;
    this.cache.currentSubController = name;
  }

  /** Home is the current dashboard; from that dashboard itself, it is the top one. */
  private goHome(): string {
    if (this.cache.currentController === this.cache.currentDashboard) this.cache.currentDashboard = null;
    return this.cache.currentDashboard ?? TOP_DASHBOARD;
  }

  /** From the reports dashboard, every way but into a report leads back to the edition's dashboard. */
  private leavesReports(target: string): boolean {
    const { currentController, previousController } = this.cache;
    const cameFromEdition = previousController === EDITION_DASHBOARD || !!previousController?.startsWith('Report');
    return currentController === 'DashboardReport' && cameFromEdition && !target.startsWith('Report');
  }
}
