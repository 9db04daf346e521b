/** Joins records and markup: values into templates, and inputs back into records. */
import { isWholeDate, setFriendly } from './Datetime';

/** The display members that hold markup. Whoever composes one escapes the data in it; every other member is text. */
const MARKUP_MEMBERS = new Set([
  // Icons
  'tmp_svg_location',
  'tmp_menu_item_icon',
  // Status labels and texts of several lines
  'tmp_bill_claim_status',
  'tmp_bill_uuid',
  'tmp_pay_uuid',
  'tmp_pay_accounts',
  'tmp_full_name',
  'tmp_privilege_status',
  'tmp_bill_full_name',
  'tmp_claim_status_type_description',
  'tmp_claim_warning',
  'tmp_medical_scheme_dependent_main',
  'tmp_practice_bandwidth_total_documents',
  'tmp_practice_bandwidth_total_http_get',
  'tmp_practice_bandwidth_total_http_post',
  // Scroll boxes
  'tmp_bill_item_diagnosis_scroll',
  'tmp_response_items_icd_scroll',
  // Lists inside a row
  'tmp_bill_item',
  'tmp_pay_item',
  'tmp_era_item',
  'report_detailed',
  'tmp_bill_item_audit_list',
  'tmp_bill_item_dental_list',
  'tmp_bill_dental_list',
  'tmp_journal_item_dental_list',
  'tmp_pay_item_dental_list',
  'tmp_bill_item_modifier',
  'tmp_bill_item_modifier_list',
  'tmp_performance_tip_description',
]);

const REFERENCES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
  '%': '&#37;',
};
const MAY_NEED_ESCAPING = /[&<>"'%]/;
const ESCAPED = /%string[sz]?_\w+%|&(?!nbsp;)|[<>"'%]/g;
const PLACEHOLDER = /%(\w[\w-]*)%/;

/**
 * Data as markup that shows it as typed, and that no later binding takes for a placeholder.
 * String keys pass, and so does "&nbsp;", the filler of an empty cell.
 */
export function escapeText(value: unknown): string {
  const text = String(value ?? '');
  let markup = '';
  let done = 0;
  // By hand: `replace` with a function costs a long list more than the rest of its escaping.
  for (let found = ESCAPED.exec(text); found; found = ESCAPED.exec(text)) {
    markup += text.slice(done, found.index) + (REFERENCES[found[0]] ?? found[0]);
    done = ESCAPED.lastIndex;
  }
  return markup + text.slice(done);
}

/** The value of a class placeholder that shows or hides its element. */
export const shownIf = (condition: unknown) => (condition ? '' : 'display-none');

type Members = Record<string, unknown>;

const isStructure = (value: unknown): value is Members =>
  typeof value === 'object' && value !== null && !(value instanceof Date);

const isEmpty = (value: unknown) => !value && value !== 0;

/** Visits the members that binding knows, in their order: the object's own, and those of its structures. */
function eachMember(
  members: Members,
  visit: (name: string, value: unknown, holder: Members) => void,
  nested = false,
): void {
  for (const name in members) {
    if (name === 'meta') continue;
    const value = members[name];
    if (!nested && isStructure(value)) eachMember(value, visit, true);
    else visit(name, value, members);
  }
}

function textOf(value: unknown): string {
  if (Array.isArray(value)) return value.filter((part) => !isStructure(part)).join(',');
  return isEmpty(value) || isStructure(value) ? '' : String(value);
}

/** What a markup member holds may have placeholders of its own, for the members after it. */
function bindLaterMembers(markup: string, record: Members, name: string): string {
  const members: [string, unknown][] = [];
  eachMember(record, (member, value) => members.push([member, value]));
  const later = members.slice(members.findIndex(([member]) => member === name) + 1);
  return binderOf(markup)(Object.fromEntries(later));
}

/** A name in a template, with its value for the record of the round `boundIn`. */
interface Slot {
  unbound: string;
  isMarkup: boolean;
  value: string;
  boundIn: number;
}

/**
 * The one binder. It splits the template at its placeholders once, and then fills it from any number of records, which
 * it leaves as they are. `resolveKeys` is run over the template and over those values that can hold a key.
 */
export function binderOf(template: string, resolveKeys = (markup: string) => markup): (record: object) => string {
  // Texts at the even places, names at the odd ones.
  const pieces = resolveKeys(template).split(PLACEHOLDER);
  const slots = new Map<string, Slot>();
  const holes: { slot: Slot; after: string }[] = [];
  for (let i = 1; i < pieces.length; i += 2) {
    const name = pieces[i] ?? '';
    const slot = slots.get(name) ?? { unbound: `%${name}%`, isMarkup: MARKUP_MEMBERS.has(name), value: '', boundIn: 0 };
    slots.set(name, slot);
    holes.push({ slot, after: pieces[i + 1] ?? '' });
  }

  let round = 0;
  let record: Members = {};
  function take(name: string, member: unknown): void {
    const slot = slots.get(name);
    if (!slot || slot.boundIn === round) return;
    const text = typeof member === 'string' ? member : textOf(member);
    slot.boundIn = round;
    if (slot.isMarkup ? !text.includes('%') : !MAY_NEED_ESCAPING.test(text)) slot.value = text;
    else if (!text.includes('%')) slot.value = escapeText(text);
    else slot.value = resolveKeys(slot.isMarkup ? bindLaterMembers(text, record, name) : escapeText(text));
  }

  return (next) => {
    round++;
    record = next as Members;
    eachMember(record, take);
    let markup = pieces[0] ?? '';
    for (const { slot, after } of holes) markup = markup + (slot.boundIn === round ? slot.value : slot.unbound) + after;
    return markup;
  };
}

/**
 * Fills a template's placeholders from the object's members and from those one level down. Neither this nor drawing
 * changes the object.
 */
export const bound = (template: string, record: object): string => binderOf(template)(record);

/** The rows of a list, inside the frame's "%list-items%" if there is a frame. */
export function boundRows(records: readonly object[], item: string, frame?: string | null): string {
  const bind = binderOf(item);
  const rows = records.map((record) => bind(record)).join('');
  return frame ? frame.replaceAll('%list-items%', () => rows) : rows;
}

function blankEmptyMembers(record: object): object {
  eachMember(record as Members, (name, value, holder) => {
    if (isEmpty(value)) holder[name] = '';
  });
  return record;
}

/** The older `bound`, known beyond this code. Empty members (`false` among them) become "" on the object itself. */
export function bindDataToUi(template: string, record?: object | null): string {
  return record ? bound(template, blankEmptyMembers(record)) : template;
}

/** The older `boundRows`, in the same way. */
export function bindDataToListUi(
  records: readonly object[] | null | undefined,
  listTemplate: string | null | undefined,
  itemTemplate = '',
  laterItemsTemplate = itemTemplate,
): string {
  const [first, ...later] = (records ?? []).map(blankEmptyMembers);
  const rows = first ? bound(itemTemplate, first) + boundRows(later, laterItemsTemplate) : '';
  return listTemplate ? listTemplate.replaceAll('%list-items%', () => rows) : rows;
}

/** A select that stands on its prompt. Typed into an input, "Default" is a text like any other. */
export const isUnchosen = (input: Element & { value: string }): boolean =>
  input.matches('select') && input.value === 'Default';

/** Trimmed. A date that passes for one leaves its form as year-month-day, however it was typed. */
function typedIn(input: HTMLInputElement): string {
  const text = input.value.trim();
  return input.matches('.date-picker') && isWholeDate(text) ? setFriendly(text) : text;
}

/** Reads the inputs whose ids are the record's member names. An empty or unchosen one leaves its member alone. */
export function getDataFromUi<R extends object>(container: ParentNode, record: R): R {
  for (const name of Object.keys(record)) {
    if (name === 'meta') continue;
    const input = container.querySelector<HTMLInputElement>(`[id="${name}"]`);
    if (typeof input?.value === 'string' && input.value && !isUnchosen(input))
      (record as Members)[name] = typedIn(input);
  }
  return record;
}

/** Every second row is grey. */
export const stripe = (position: number) => (position % 2 ? 'color-grey' : '');
