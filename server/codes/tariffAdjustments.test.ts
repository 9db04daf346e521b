/*
 * Checks through the server how saved adjustments change a tariff price, and that a bad one leaves
 * nothing behind. Prices are read from a search for 0190, so the handlers, the lookup and the
 * rounding are tested together.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

/** Baobab Family, which pays 95 % of the private R540.00 for 0190. */
const PLAN = { id: 2, number: '1105' };

/**
 * The percentage is a text, as the record declares it, and its sign is given by the separate flag.
 */
const adjustment = (percent: string, increase = true, planId = PLAN.id) => ({
  tarrif_adjustment_percent: percent,
  tarrif_adjustment_increase: increase,
  tarrif_adjustment_medical_scheme_plan: { medical_scheme_plan_id: planId },
});

/**
 * Without a number this is the private price, which no adjustment touches.
 */
async function priceOf(client: TestClient, number?: string) {
  const search = { procedure_search_code: '0190', procedure_search_medical_scheme_number: number };
  return (await client.get('ProcedureSearch', search)).procedure_search_results?.[0]?.procedure_cost;
}

test("the newest standing adjustment sets the plan's price, and no other", async () => {
  const server = await startTestServer();
  const [own, other] = [await server.as('admin'), await server.as('otherPractice')];
  // The decrease comes second in the list, so it is the newest.
  await own.post('TarrifAdjustmentNew', { tarrif_adjustment_new_item: [adjustment('10'), adjustment('2.5', false)] });
  await other.post('TarrifAdjustmentNew', { tarrif_adjustment_new_item: [adjustment('50')] });
  // The plan pays 513.00; less 2.5 % that is 50017.5 cents, rounded to 500.18. Number 1102 pays 92
  // %, and the other practice's 50 % does not show.
  expect([await priceOf(own, PLAN.number), await priceOf(own, '1102'), await priceOf(own)]).toEqual([
    500.18, 496.8, 540,
  ]);

  const [newest] = (await own.get('TarrifAdjustmentList')).tarrif_adjustment_list_result ?? [];
  const removal = { tarrif_adjustment_id: newest?.tarrif_adjustment_id, tarrif_adjustment_active: false };
  await own.post('TarrifAdjustment', removal);
  // With the decrease gone, the older 10 % applies again: 513.00 becomes 564.30.
  expect(await priceOf(own, PLAN.number)).toBe(564.3);
});

test('one bad adjustment refuses all that came with it', async () => {
  const client = await (await startTestServer()).as('admin');
  // Four texts that are not plain percentages, a decrease to nothing, and an unknown plan.
  for (const bad of [
    ...['ten', '10%', '-5', ''].map((text) => adjustment(text)),
    adjustment('100', false),
    adjustment('5', true, 999),
  ]) {
    // The good adjustment stands first, so it has been handled before the bad one is refused.
    const save = client.post('TarrifAdjustmentNew', { tarrif_adjustment_new_item: [adjustment('10'), bad] });
    await expect(save).rejects.toThrow(/^4(22|04)/);
  }
  expect((await client.get('TarrifAdjustmentList')).tarrif_adjustment_list_result).toEqual([]);
});
