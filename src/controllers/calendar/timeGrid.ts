import type { Appointment } from '../../models/calendar/appointments';
import { timeOfMinute } from '../../models/calendar/times';
import { find, findAll, keepingFocus } from '../../toolkit';
import { bound, drawList } from '../../utils';
import { views } from '../../views';
import { describeAppointment, drawParts } from './appointmentDisplay';
import { dragged, type Run, runOf } from './cells';

export interface GridListener {
  /** At the end of a click or a drag. */
  onCells(run: Run): void;
  onAppointment(entry: Appointment): void;
}

/** How a cell is painted, and whose it is. */
interface Look {
  className: string;
  style: string;
  /** A name and a time keep their own appointment. */
  labels: { markup: string; owner: Appointment }[];
  /** The appointment painted into it last. */
  owner?: Appointment;
}

const CELL = '.time-cell';
const PAINTED = 'unselectable';

const HOURS = Array.from({ length: 24 }, (_, hour) => ({ tmp_hour: hour, tmp_hour_label: timeOfMinute(hour * 60) }));

/** One day on the page: appointments are painted into its cells, and free ones are selected. */
export class TimeGrid {
  private readonly cells: HTMLElement[];
  private readonly looks = new WeakMap<Element, Look>();

  constructor(
    private readonly el: HTMLElement,
    private readonly listener: GridListener,
  ) {
    drawList(el, { rows: HOURS, frame: views.DateTime.list, item: views.DateTime.listItemTime });
    this.cells = findAll(el, CELL);
    this.paint([]);
    // Not pointer events: a tap is told as the mouse's too, while a swipe is not and so is left to scroll.
    el.addEventListener('mousedown', (event) => this.beginDrag(event));
    el.addEventListener('click', (event) => this.open(event));
  }

  /** Shows these appointments and no others. What is right as it is stays, and so does a selection. */
  paint(entries: readonly Appointment[]): void {
    const looks = this.cells.map((): Look => ({ className: 'time-cell', style: '', labels: [] }));
    for (const owner of entries) {
      const run = runOf(owner.schedule_schedule);
      if (!run) continue;
      const shown = describeAppointment(owner);
      const own = looks.slice(run.first, run.last + 1);
      for (const look of own) {
        const end = look === own.at(-1) ? 'schedule-end' : '';
        look.className = `time-cell ${PAINTED} schedule-block ${shown.tmp_schedule_class} ${end}`;
        look.style = shown.tmp_schedule_style;
        look.owner = owner;
      }
      own[0]?.labels.push({ markup: bound(views.Schedule.contentPerson, shown), owner });
      own.at(-1)?.labels.push({ markup: bound(views.Schedule.contentTime, shown), owner });
    }
    keepingFocus(this.el, () => {
      this.cells.forEach((cell, i) => {
        const look = looks[i];
        if (look) this.dress(cell, look);
      });
    });
  }

  showSelection(run?: Run): void {
    this.mark('time-cell-selected', run);
  }

  scrollToHour(hour: number): void {
    this.el.scrollTop = find(this.el, `#hour-${hour}`).offsetTop - find(this.el, '#hour-0').offsetTop;
  }

  private dress(cell: HTMLElement, look: Look): void {
    const before = this.looks.get(cell);
    this.looks.set(cell, look);
    if (before?.className !== look.className) cell.className = look.className;
    if (before?.style !== look.style) cell.style.cssText = look.style;
    drawParts(
      cell,
      look.labels.map(({ markup }) => markup),
    );
  }

  private mark(className: string, run?: Run): void {
    this.cells.forEach((cell, i) => {
      cell.classList.toggle(className, !!run && i >= run.first && i <= run.last && this.isFree(i));
    });
  }

  private isFree(position: number): boolean {
    return this.cells[position]?.classList.contains(PAINTED) === false;
  }

  /** -1 outside the cells. */
  private positionOf({ target }: Event): number {
    const cell = target instanceof Element && target.closest<HTMLElement>(CELL);
    return cell ? this.cells.indexOf(cell) : -1;
  }

  private beginDrag(down: MouseEvent): void {
    const from = this.positionOf(down);
    if (down.button !== 0 || !this.isFree(from)) return;
    let run = dragged(from, from);
    const follow = (event: MouseEvent) => {
      const to = this.positionOf(event);
      if (to >= 0) run = this.withFreeEnds(dragged(from, to));
      this.mark('time-cell-dragged', run);
    };
    const finish = () => {
      this.el.removeEventListener('mouseover', follow);
      this.mark('time-cell-dragged');
      if (this.el.isConnected) this.listener.onCells(run);
    };
    follow(down);
    this.el.addEventListener('mouseover', follow);
    document.addEventListener('mouseup', finish, { once: true });
  }

  private withFreeEnds({ first, last }: Run): Run {
    while (first < last && !this.isFree(first)) first++;
    while (last > first && !this.isFree(last)) last--;
    return { first, last };
  }

  private open(event: MouseEvent): void {
    const position = this.positionOf(event);
    const cell = this.cells[position];
    const look = cell && this.looks.get(cell);
    const label = [...(cell?.children ?? [])].findIndex((child) => event.composedPath().includes(child));
    const entry = look?.labels[label]?.owner ?? look?.owner;
    if (!entry) return;
    this.listener.onAppointment(entry);
    this.listener.onCells({ first: position, last: position });
  }
}
