import { expect, test } from 'vitest';
import { testCity } from '../../testing/city.ts';

const city = testCity();

/** Creates works on the chain, oldest first. */
async function show(...works: { name?: string; kind?: string; card?: object; korl?: number }[]) {
  const [anna] = await city.players('@Anna');
  await city.atomic(async (call) => {
    const common = { creator: anna.id, data: {}, made_at: call.now, shown_at: call.now };
    const rows = works.map(({ korl, ...work }, index) => {
      return {
        name: 'A duck',
        kind: 'art',
        card: {},
        ...common,
        ...work,
        picture: `${index}.png`,
        token: 1000 + index,
      };
    });
    await call.insert('creations', rows);
    const tokens = works.map(({ korl = 0 }, index) => {
      return {
        contract: 'creations',
        token: 1000 + index,
        holder: `0x${'1'.repeat(40)}`,
        price: korl * 1e18,
        block: 1,
      };
    });
    await call.insert('tokens', tokens);
  });
  return anna;
}

test('a large market is sent in pages that contain all works', async () => {
  await show(...Array.from({ length: 230 }, (_, index) => ({ name: `Duck ${index}` })));
  const found = new Set<string>();
  const sizes = [];
  for (let more = true; more; ) {
    const page = await city.guest.empire_cr_market({ p_from: found.size });
    for (const { name } of page.items) found.add(name);
    sizes.push(page.items.length);
    more = page.more;
  }
  expect(sizes).toEqual([100, 100, 30]);
  expect(found.size).toBe(230);
});

test.each([
  ['words, however they are written', { p_words: ' CAFE ' }, ['Café noir']],
  ['a maker', { p_words: 'ann' }, ['Tune', 'House', 'Plan', 'Café noir']],
  ['a category', { p_category: 'music' }, ['Tune']],
  ['blueprints', { p_category: 'blueprint' }, ['Plan']],
  ['what is for sale, the cheapest first', { p_for_sale: true, p_order: 'low' }, ['House', 'Café noir']],
  ['the dearest first', { p_order: 'high' }, ['Café noir', 'House', 'Tune', 'Plan']],
  ['from a price on', { p_least: 6 }, ['Café noir']],
  ['up to a price', { p_most: 5 }, ['House']],
] as const)('the market finds %s', async (_, filter, names) => {
  await show(
    { name: 'Café noir', korl: 8 },
    { name: 'Plan', kind: 'house', card: { bp: 1 } },
    { name: 'House', kind: 'house', korl: 5 },
    { name: 'Tune', kind: 'nft', card: { studio: 'music' } },
  );
  expect((await city.guest.empire_cr_market(filter)).items.map(({ name }) => name)).toEqual(names);
});

test("the market can list the player's own works", async () => {
  const anna = await show({ name: 'Duck', korl: 5 });
  const [ben] = await city.players('@Ben');
  const wallet = { player: anna.id, address: `0x${'1'.repeat(40)}`, is_korl: false, dollars: 0 };
  await city.atomic((call) => call.insert('wallets', [wallet]));
  const own = { p_own: true, p_for_sale: true };
  expect((await anna.empire_cr_market(own)).items.map(({ name }) => name)).toEqual(['Duck']);
  expect((await ben.empire_cr_market(own)).items).toEqual([]);
});
