import type { Callback, Data, Rec } from '../../models';
import { findAll } from '../../toolkit';
import { boundRows, Controller, controller, draw, fill, Store } from '../../utils';
import { views } from '../../views';

interface PersonNewArguments {
  el: HTMLElement;
  person?: { person_list_result?: readonly Data<'Person'>[] } | null;
}

/** The person form: one block for each person given, else an empty one. */
export class PersonNew extends Controller {
  handleSetViewInput({ el, person }: PersonNewArguments): void {
    const given = person?.person_list_result;
    const people = given?.length ? given.map((one) => Store.Person(one)) : [Store.Person()];
    const blocks = boundRows(people, views.Person.formInput);
    draw(el, fill(views.PersonNew.contentInput, { 'personnew-form': blocks }));
    for (const [i, block] of findAll(el, '.person').entries()) {
      controller('Person').setViewWidgets(block, people[i] ?? {});
    }
  }

  /** The person has no `person_id`: whoever updates a stored one puts it back. */
  handleDoSavePersonUiInput(container: Element, message: Element | null, cb: Callback<Rec<'Person'>>): void {
    const person = controller('Person').getDataFromUi(container, message);
    if (person) cb(null, person);
    else cb('err', null);
  }
}
