/** Joins records and markup: values into templates, and inputs back into records. */

/** The display members that hold markup. Whoever composes one escapes the data in it; every other member is text. */
const MARKUP_MEMBERS = new Set([
  // Icons
  'tmp_svg_location',
  'tmp_menu_item_icon',
  // Status labels and texts of several lines
  'tmp_bill_claim_status',
  'tmp_bill_uuid',
  'tmp_pay_uuid',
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
  'tmp_bill_item_audit_list',
  'tmp_bill_item_dental_list',
  'tmp_bill_dental_list',
  'tmp_journal_item_dental_list',
  'tmp_pay_item_dental_list',
  'tmp_bill_item_modifier',
  'tmp_bill_item_modifier_list',
  'tmp_performance_tip_description',
]);

const REFERENCES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** Data as markup that shows it as typed. "&nbsp;", the filler of an empty cell, passes. */
export function escapeText(value: unknown): string {
  return String(value ?? '').replace(/&(?!nbsp;)|[<>"']/g, (character) => REFERENCES[character] ?? character);
}

type Members = Record<string, unknown>;

const isStructure = (value: unknown): value is Members =>
  typeof value === 'object' && value !== null && !(value instanceof Date);

function bindMembers(template: string, members: Members, nested: boolean): string {
  let markup = template;
  for (const name of Object.keys(members)) {
    if (name === 'meta') continue;
    if (!members[name] && members[name] !== 0) members[name] = '';
    const value = members[name];
    const placeholder = `%${name}%`;
    if (isStructure(value) && !nested) markup = bindMembers(markup, value, true);
    else if (markup.includes(placeholder)) markup = markup.replaceAll(placeholder, () => markupOf(name, value));
  }
  return markup;
}

function markupOf(name: string, value: unknown): string {
  const plain = [value].flat().filter((part) => !isStructure(part));
  return MARKUP_MEMBERS.has(name) ? plain.join(',') : escapeText(plain.join(','));
}

/**
 * Fills a template's placeholders from the object's members and from those one level down.
 * Empty members (`false` among them) become "" on the object itself: bind a `copyOf` what is also summed or sent.
 */
export function bindDataToUi(template: string, record?: object | null): string {
  return record ? bindMembers(template, record as Members, false) : template;
}

/** A copy that is deep enough for binding to leave the original as it was. */
export function copyOf(record: object): object {
  const copy: Members = { ...record };
  for (const name of Object.keys(copy)) {
    const value = copy[name];
    if (isStructure(value)) copy[name] = Array.isArray(value) ? [...value] : { ...value };
  }
  return copy;
}

/** Binds each record into the item template, and the rows into the list template's "%list-items%" if there is one. */
export function bindDataToListUi(
  records: readonly object[] | null | undefined,
  listTemplate: string | null | undefined,
  itemTemplate = '',
  laterItemsTemplate = itemTemplate,
): string {
  const rows = (records ?? []).map((record, i) => bindDataToUi(i ? laterItemsTemplate : itemTemplate, record)).join('');
  return listTemplate ? listTemplate.replaceAll('%list-items%', () => rows) : rows;
}

/** Reads the inputs whose ids are the record's member names. An empty input or "Default" leaves its member alone. */
export function getDataFromUi<R extends object>(container: ParentNode, record: R): R {
  for (const name of Object.keys(record)) {
    if (name === 'meta') continue;
    const value = container.querySelector<HTMLInputElement>(`[id="${name}"]`)?.value;
    if (typeof value === 'string' && value && value.trim() !== 'Default') (record as Members)[name] = value.trim();
  }
  return record;
}
