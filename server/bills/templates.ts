/*
 * Keeps a practice's bill templates and prices their lines on request. A template is stored whole
 * as one JSON text, so a change replaces all of it and nothing in it can be searched by column.
 * Creating and changing both pass through the same check, which refuses a template without a name
 * or without items. Pricing works on the template in the request and stores nothing, so prices are
 * worked out when they are asked for.
 */
import type { Data } from '../../src/models';
import { priceProcedures, priceProducts } from '../codes/linePrices';
import { rateFor } from '../codes/prices';
import { demand } from '../frame/access';
import { requiredName } from '../frame/checks';
import { insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { deactivate } from '../frame/shortLists';

type Template = Data<'BillTemplate'>;

const TEMPLATES = { table: 'bill_templates', prefix: 'bill_template', noun: 'template' };

export const billTemplates: Feature = {
  tables: [
    // The content is the JSON of the name and the four lists.
    `CREATE TABLE bill_templates (
      bill_template_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      content TEXT NOT NULL,
      bill_template_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  handlers: [
    onGet('BillTemplateList', ['Template', 'VIEW'], (query, { db, practiceId }) => {
      // Only active templates of the caller's practice are read, oldest first. With ids as the
      // order, a template added while a client is paging lands at the end and does not shift the
      // pages already read.
      const rows = readPage<{ bill_template_id: number; content: string }>(
        db,
        'SELECT * FROM bill_templates WHERE practice_id = ? AND bill_template_active ORDER BY bill_template_id',
        query.bill_template_list_current_ctx,
        practiceId,
      );
      // The client puts each later page on top, so this has the whole list read from the newest to the oldest.
      const page = rows
        .toReversed()
        .map(({ bill_template_id, content }) => ({ ...JSON.parse(content), bill_template_id }));
      // In each entry the id is spread in after the parsed content, so the row's own id wins over
      // one that the JSON might hold.
      return { bill_template_list_result: page };
    }),

    onPost('BillTemplateNew', ['BillTemplate', 'ADD'], (record, { db, practiceId }) => {
      const content = contentOf({
        bill_template_name: record.bill_template_new_name,
        bill_template_diagnosis: record.bill_template_new_diagnosis,
        bill_template_procedure: record.bill_template_new_procedure,
        bill_template_medicine: record.bill_template_new_medicine,
        bill_template_material: record.bill_template_new_material,
      });
      insert(db, TEMPLATES.table, { practice_id: practiceId, content });
    }),

    onPost('BillTemplateEdit', ['Template', 'VIEW'], (record, context) => {
      const { bill_template_edit_id: id, bill_template_edit_active: active } = record;
      // The handler itself asks only for the right to view. What more is needed depends on the
      // request, so it is demanded here, before anything is read or written.
      demand(context.user, ['BillTemplate', active === false ? 'DELETE' : 'EDIT']);
      // A removal has to branch off before the content is built. It may carry just the id and the
      // flag, and the check on name and items would refuse it with 422.
      if (active === false) {
        deactivate(TEMPLATES, { id, active }, context);
        return;
      }
      // The stored content is not merged with the new one: a list that the request leaves out is
      // gone after the change.
      const content = contentOf({
        bill_template_name: record.bill_template_edit_name,
        bill_template_diagnosis: record.bill_template_edit_diagnosis,
        bill_template_procedure: record.bill_template_edit_procedure,
        bill_template_medicine: record.bill_template_edit_medicine,
        bill_template_material: record.bill_template_edit_material,
      });
      const update = context.db.prepare(
        'UPDATE bill_templates SET content = ? WHERE bill_template_id = ? AND practice_id = ? AND bill_template_active',
      );
      // No changed row means that the id is absent, belongs to another practice or was removed. A
      // missing id becomes NULL, which equals nothing in SQL, so it ends in the same 404.
      if (!update.run(content, id ?? null, context.practiceId).changes) {
        throw new Refusal(404, 'The practice has no such template.');
      }
    }),

    onPost('BillTemplatePrice', ['Template', 'VIEW'], (record, context) => {
      const { bill_template_price_template: template = {}, bill_template_price_med_number: scheme } = record;
      // The priced lists go over the template's own, while its name, diagnoses and other fields
      // are returned as they came. Only procedures take a rate that depends on the scheme.
      const priced = {
        ...template,
        bill_template_procedure: priceProcedures(
          context.db,
          rateFor(context, scheme),
          template.bill_template_procedure,
        ),
        bill_template_medicine: priceProducts(context.db, 'medicine', template.bill_template_medicine),
        bill_template_material: priceProducts(context.db, 'material', template.bill_template_material),
      };
      return { bill_template_price_template: priced };
    }),
  ],
};

function contentOf(template: Template): string {
  const bill_template_name = requiredName(template.bill_template_name, "The template's name");
  const lists = [template.bill_template_procedure, template.bill_template_medicine, template.bill_template_material];
  // A diagnosis is not counted as an item, so a template with nothing but diagnoses is refused.
  // One line in any of the three lists is enough.
  if (!lists.some((lines) => lines?.length)) throw new Refusal(422, 'A template needs at least one item.');
  return JSON.stringify({ ...template, bill_template_name });
}
