import { beforeEach, expect, test } from 'vitest';
import { XMARK } from '../../../records/worlds/far-maps/layout.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { wrongBalances } from '../../testing/land.ts';
import { testPayer } from '../../testing/payments.ts';
import { waitForMonday } from '../../testing/week.ts';

const city = testCity();
const bank = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

const ask = (player: Caller, p_code: string, p_listing?: number) =>
  player.empire_korl_intent({ p_kind: 'xitem', p_code, ...(p_listing && { p_listing }) });

async function buy(player: Caller, code: string, slot?: number) {
  const intent = await ask(player, code, slot);
  return bank.claim({ ref: intent.ref, tx: await bank.pay(intent) });
}

const placesOf = async (player: Caller) =>
  (await player.empire_x_all()).own.flatMap(({ mine, code, slot }) => (mine ? `${code} ${slot}` : []));

test("the far maps start with the city's buildings and vehicles, which count as sold", async () => {
  const { cat, own, rides } = await city.guest.empire_x_all();
  expect(own).toHaveLength(9);
  expect([...own, ...rides].filter(({ owner, mine }) => owner || mine)).toEqual([]);
  const sold = Object.fromEntries(cat.map((item) => [item.code, item.sold]));
  expect(sold).toMatchObject({ skilift: 1, marina: 1, arena: 1, heli: 1, yacht: 1, b_bell: 0 });
  for (const { code, supply } of cat.filter(({ kind }) => kind === 'mark'))
    expect(
      Object.values(XMARK)
        .flat()
        .filter((spot) => spot.code === code),
    ).toHaveLength(supply ?? 0);
});

test('only one of two concurrent buyers is asked to pay for a lot', async () => {
  const wishes = await Promise.allSettled([ask(anna, 'chalet', 1), ask(ben, 'lodge', 1)]);
  expect(wishes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const isAnna = wishes[0].status === 'fulfilled';
  const [first, second, owner] = isAnna ? [anna, ben, '@Anna'] : [ben, anna, '@Ben'];
  const code = isAnna ? 'chalet' : 'lodge';
  const before = await first.empire_me();
  expect(await buy(first, code, 1)).toEqual({ ok: true, kind: 'xitem' });
  await expect(ask(second, 'chalet', 1)).rejects.toThrow('listing_gone');
  expect((await second.empire_x_all()).own).toContainEqual({
    map: 'snow',
    slot: 1,
    code,
    owner,
    mine: false,
  });
  // The lot with the same number on the other map is a different one.
  expect(await buy(second, 'club', 1)).toMatchObject({ ok: true });
  expect((await first.empire_me()).value - before.value).toBe(isAnna ? 62_500 : 150_000);
});

test('landmarks go on the next spot without a pending payment, until all are taken', async () => {
  const others = await city.players('@Cem', '@Dora', '@Eva');
  const first = await ask(anna, 'arena');
  expect(await buy(ben, 'arena')).toMatchObject({ ok: true });
  // Asking again returns the same order.
  expect((await ask(anna, 'arena')).ref).toBe(first.ref);
  await bank.claim({ ref: first.ref, tx: await bank.pay(first) });
  expect([await placesOf(anna), await placesOf(ben)]).toEqual([['arena 201'], ['arena 202']]);
  await expect(ask(anna, 'arena', 204)).rejects.toThrow('have_it');
  expect(await buy(others[0] as Caller, 'arena', 205)).toMatchObject({ ok: true });
  const wishes = await Promise.allSettled(others.slice(1).map((player) => ask(player, 'arena')));
  expect(wishes.map(({ status }) => status).sort()).toEqual(['fulfilled', 'rejected']);
  const last = wishes[0]?.status === 'fulfilled' ? others[1] : others[2];
  await buy(last as Caller, 'arena');
  for (const player of others.slice(1))
    if (player !== last) await expect(ask(player, 'arena')).rejects.toThrow('sold_out');
});

test.each([
  ['chalet', undefined, 'bad_spot'],
  ['chalet', 21, 'bad_spot'],
  ['chalet', 101, 'bad_spot'],
  ['chalet', 2, 'listing_gone'],
  ['skilift', 1, 'bad_spot'],
  ['arena', 101, 'bad_spot'],
  ['arena', 203, 'listing_gone'],
])('refuses a %s on spot %s', async (code, slot, refusal) => {
  await expect(ask(anna, code, slot)).rejects.toThrow(refusal);
});

test('three buildings stand on each map, each adds to the rent, and all of them pay from the next day on', async () => {
  await waitForMonday(city);
  const before = await anna.empire_tourism_me();
  for (const slot of [1, 3, 4]) await buy(anna, 'mhotel', slot);
  await expect(ask(anna, 'chalet', 5)).rejects.toThrow('max_map_buildings');
  for (const slot of [1, 2, 3]) await buy(anna, 'ntower', slot);
  await buy(anna, 'skilift');
  await buy(anna, 'arena');
  await buy(anna, 'yacht');
  await buy(anna, 'b_bull');
  const { me, rides } = await anna.empire_x_all();
  expect(me).toMatchObject({ bp: 990, raw_bp: 990 });
  expect((await anna.empire_me()).built_on).toEqual(['snow', 'neon']);
  expect(rides).toContainEqual({ code: 'yacht', owner: '@Anna', mine: true });
  await buy(anna, 'b_bell');
  expect((await anna.empire_x_all()).me).toMatchObject({ bp: 1_000, raw_bp: 1_015 });

  const income = await anna.empire_tourism_me();
  expect(income.parts).toMatchObject({ snow: 0.008 * 1_375_000, neon: 0.008 * 1_875_000 });
  const { amount } = await anna.empire_tourism_claim();
  expect(amount - before.amount).toBeGreaterThan(26_000);
  // None of it was bought with earned coins, so it doesn't count for the race.
  await anna.empire_ping({ p_world: 5 });
  const [race] = await city.atomic(
    (call) => call.all`select played, invested, worth from race where player = ${anna.id} order by week desc`,
  );
  expect(race).toEqual({ played: before.amount, invested: 0, worth: 0 });
  expect(await wrongBalances(city)).toEqual([]);
});

test("of hundreds of vehicles of a kind, shows the latest and the player's own", async () => {
  await city.atomic(async (call) => {
    await call.all`insert into korl_goods (player, code, at) select id, 'heli', ${call.now} from players`;
    await call.all`update korl_goods set at = at - interval '1 day' where player = ${anna.id}`;
  });
  const out = async (player: Caller) => {
    const { rides } = await player.empire_x_all();
    return rides.filter(({ code, owner }) => code === 'heli' && owner);
  };
  expect(await out(anna)).toHaveLength(31);
  expect(await out(anna)).toContainEqual({ code: 'heli', owner: '@Anna', mine: true });
  expect(await out(ben)).not.toContainEqual(expect.objectContaining({ owner: '@Anna' }));
});

test('the quest counts all seven maps', async () => {
  const mapsQuest = async () => {
    const { explore } = await anna.empire_quests();
    return explore.find(({ code }) => code === 'e_maps');
  };
  for (const p_world of [0, 1, 2, 3, 4, 5, 5, 7]) await anna.empire_ping({ p_world });
  expect(await mapsQuest()).toMatchObject({ progress: 6, done: false });
  await anna.empire_ping({ p_world: 6 });
  expect(await mapsQuest()).toMatchObject({ progress: 7, done: true });
});
