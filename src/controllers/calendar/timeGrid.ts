/*
 * Draws one day as a grid of cells and turns mouse events on it into calls of its listener.
 * `paint` and `clear` set and remove a class on the cells, and that class alone decides which are
 * free; selecting and dragging follow it. `owners` leads from a clicked element back to its
 * appointment. A press on a free cell starts a drag, which reports its cells on release; a click
 * on a painted one reports the appointment and then the cell.
 */
import type { Appointment } from '../../models/calendar/appointments';
import { timeOfMinute } from '../../models/calendar/times';
import { find, findAll } from '../../toolkit';
import { bound, drawList, drawMore } from '../../utils';
import { views } from '../../views';
import { describeAppointment } from './appointmentDisplay';
import { dragged, type Run, runOf } from './cells';

export interface GridListener {
  /** At the end of a click or a drag. */
  onCells(run: Run): void;
  onAppointment(entry: Appointment): void;
}

const CELL = '.time-cell';
/**
 * Both the look of a taken cell and the mark that `isFree` reads.
 */
const PAINTED = 'unselectable';

const HOURS = Array.from({ length: 24 }, (_, hour) => ({ tmp_hour: hour, tmp_hour_label: timeOfMinute(hour * 60) }));

/** One day on the page: appointments are painted into its cells, and free ones are selected. */
export class TimeGrid {
  /**
   * A cell's index here is its number in a `Run`, so the order must be that of the day.
   */
  private readonly cells: HTMLElement[];
  /** What a click opens. A name and a time keep their own appointment; a cell has the one painted into it last. */
  private readonly owners = new WeakMap<Element, Appointment>();

  constructor(
    private readonly el: HTMLElement,
    private readonly listener: GridListener,
  ) {
    // The cells must be drawn before they are looked up. They are looked up once, so drawing the
    // rows again would leave this list stale.
    drawList(el, { rows: HOURS, frame: views.DateTime.list, item: views.DateTime.listItemTime });
    this.cells = findAll(el, CELL);
    // Not pointer events: a tap is told as the mouse's too, while a swipe is not and so is left to scroll.
    el.addEventListener('mousedown', (event) => this.beginDrag(event));
    el.addEventListener('click', (event) => this.open(event));
  }

  /**
   * An appointment without a valid run, such as one that ends before it starts, is left out. Where
   * two overlap, the later one takes over the shared cells, but the labels of the earlier stay and
   * still open it.
   */
  paint(entry: Appointment): void {
    const run = runOf(entry.schedule_schedule);
    if (!run) return;
    const shown = describeAppointment(entry);
    const cells = this.cells.slice(run.first, run.last + 1);
    for (const cell of cells) {
      // Replacing the whole class also drops the marks of a selection or a drag from the cell.
      cell.className = `time-cell ${PAINTED} schedule-block ${shown.tmp_schedule_class}`;
      cell.classList.toggle('schedule-end', cell === cells.at(-1));
      cell.style.cssText = shown.tmp_schedule_style;
      this.owners.set(cell, entry);
    }
    // A short appointment has one cell, which then gets both the name and the time.
    this.label(cells[0], bound(views.Schedule.contentPerson, shown), entry);
    this.label(cells.at(-1), bound(views.Schedule.contentTime, shown), entry);
  }

  /** Takes the appointments off. A selection of free cells stays. */
  clear(): void {
    for (const cell of this.cells.filter((_, i) => !this.isFree(i))) {
      cell.className = 'time-cell';
      cell.style.cssText = '';
      cell.replaceChildren();
      this.owners.delete(cell);
    }
  }

  showSelection(run?: Run): void {
    this.mark('time-cell-selected', run);
  }

  scrollToHour(hour: number): void {
    // Measured from hour 0, so that whatever stands above the first row does not count.
    this.el.scrollTop = find(this.el, `#hour-${hour}`).offsetTop - find(this.el, '#hour-0').offsetTop;
  }

  private label(cell: HTMLElement | undefined, markup: string, entry: Appointment): void {
    if (!cell) return;
    drawMore(cell, markup);
    // The element just added is the last one, and it gets its own entry because a later `paint`
    // may give the cell to another appointment.
    if (cell.lastElementChild) this.owners.set(cell.lastElementChild, entry);
  }

  /**
   * Without a run the mark is taken off everywhere. Taken cells within the run are not marked.
   */
  private mark(className: string, run?: Run): void {
    this.cells.forEach((cell, i) => {
      cell.classList.toggle(className, !!run && i >= run.first && i <= run.last && this.isFree(i));
    });
  }

  isFree(position: number): boolean {
    // A position outside the grid, such as -1, gives undefined here and so counts as not free.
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
      // Outside the cells the last run stands, so a drag that strays off the grid keeps its
      // selection.
      if (to >= 0) run = this.withFreeEnds(dragged(from, to));
      this.mark('time-cell-dragged', run);
    };
    const finish = () => {
      this.el.removeEventListener('mouseover', follow);
      this.mark('time-cell-dragged');
      // The grid may have been taken off the page during the drag; its listener is then not
      // called.
      if (this.el.isConnected) this.listener.onCells(run);
    };
    // Marks the first cell at once, and makes a plain click a run of one cell.
    follow(down);
    this.el.addEventListener('mouseover', follow);
    // Listens on the document, so that a release outside the grid ends the drag too.
    document.addEventListener('mouseup', finish, { once: true });
  }

  /**
   * Trims taken cells from the ends but leaves those in the middle. If 50 and 51 are free and 52
   * and 53 taken, 50 to 53 becomes 50 to 51.
   */
  withFreeEnds({ first, last }: Run): Run {
    while (first < last && !this.isFree(first)) first++;
    while (last > first && !this.isFree(last)) last--;
    return { first, last };
  }

  private open(event: MouseEvent): void {
    // Finds the nearest match first: a label within a cell before the cell itself, so that each
    // label opens its own appointment.
    const clicked = event.target instanceof Element && event.target.closest(`${CELL} > *, ${CELL}`);
    const entry = clicked && this.owners.get(clicked);
    if (!entry) return;
    this.listener.onAppointment(entry);
    const position = this.positionOf(event);
    this.listener.onCells({ first: position, last: position });
  }
}
