/*
 * Answers with one count for the caller's practice, using the requested type as the preset of
 * countBills.
 */
import { countBills } from '../bills/listing';
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';

/** How many of the practice's claims wait for someone. */
export const attention: Feature = {
  handlers: [
    onGet('PracticeRequiresAttention', 'edition', (query, context) => {
      const preset = query.practice_requires_attention_type;
      // Stops a missing or empty type here. Other values go on to countBills.
      if (!preset) throw new Refusal(400, 'The type is required.');
      return { practice_requires_attention_result: countBills(context, { preset }) };
    }),
  ],
};
