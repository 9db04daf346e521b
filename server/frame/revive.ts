import type { Declaration, Values } from '../../src/models/fields';
import { revive as reviveKinds } from '../../src/models/revive';
import { Refusal } from './http';

/** A form's values with the kinds that their fields declare. One that is of another kind refuses the request. */
export function revive<D extends Declaration>(declaration: D, form: object): Values<D> {
  return reviveKinds(declaration, form, {
    unreadable(name, expected) {
      throw new Refusal(400, `The field ${name} must be ${expected}.`);
    },
  });
}
