import { beforeEach, expect, test } from 'vitest';
import { MAX_KORL } from '../../../records/wallet/payments.ts';
import { useFireworks } from '../../city/korl-goods.ts';
import { korlGoods } from '../../content/shops/korl-goods.ts';
import type { Player } from '../../define.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { testPayer } from '../../testing/payments.ts';

const city = testCity();
const payer = testPayer(city);
let anna: Caller;
let ben: Caller;

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
});

function own(...codes: string[]) {
  return city.atomic((call) =>
    call.insert(
      'korl_goods',
      codes.map((code) => ({ player: anna.id, code, at: call.now })),
    ),
  );
}

test('everything in the Shop can be bought, once', async () => {
  const { cat } = await city.guest.empire_x_all();
  expect(cat.length).toBeGreaterThan(20);
  expect(Math.max(...cat.map(({ korl }) => korl))).toBeLessThanOrEqual(MAX_KORL);
  for (const p_code of ['b_bell', 'nc_ice']) {
    const intent = await anna.empire_korl_intent({ p_kind: 'xitem', p_code });
    expect(intent.amount).toBe('5000');
    const tx = await payer.pay(intent);
    expect(await payer.claim({ ref: intent.ref, tx })).toMatchObject({ ok: true, kind: 'xitem' });
  }
  expect((await anna.empire_x_all()).me).toEqual({ codes: ['b_bell', 'nc_ice'], bp: 25, raw_bp: 25 });
  expect((await anna.empire_look_me()).on).toEqual({ color: 'nc_ice' });
  for (const [p_code, refusal] of [
    ['b_bell', 'have_it'],
    ['castle', 'bad_code'],
    [null, 'bad_code'],
  ] as const)
    await expect(anna.empire_korl_intent({ p_kind: 'xitem', p_code })).rejects.toThrow(refusal);
});

test('boosters raise the rent and the income from the maps, up to a tenth', async () => {
  await city.atomic((call) => call.all`update plots set owner = ${anna.id} where item = 'bakery'`);
  const earned = async () =>
    [(await anna.empire_me()).rent, (await anna.empire_tourism_me()).amount] as const;
  const [rent, income] = await earned();
  await own('b_bull');
  const [boosted, more] = await earned();
  expect(boosted).toBeGreaterThan(rent);
  expect(more / income).toBeCloseTo(1.02, 2);
  await own(...korlGoods.flatMap(({ code, bonus_bp }) => (bonus_bp && code !== 'b_bull' ? code : [])));
  const [most, mostIncome] = await earned();
  // The bonus is limited to five times that of the bull.
  expect((most - rent) / (boosted - rent)).toBeCloseTo(5, 0);
  expect(mostIncome / income).toBeCloseTo(1.1, 2);
  expect((await anna.empire_x_all()).me.bp).toBe(1_000);
});

test("others see the styles on a player's name, one of each kind", async () => {
  await own('nc_rainbow', 'nc_ice', 'bd_crown', 'tt_legend', 'b_bell');
  const wear = (p_code: string, p_on = true) => anna.empire_look_set({ p_code, p_on });
  for (const code of ['nc_ice', 'nc_rainbow', 'bd_crown', 'tt_legend']) await wear(code);
  // It is already replaced.
  await wear('nc_ice', false);
  const style = { c: 'rainbow', b: '👑', t: 'Zezo legend' };
  expect(await anna.empire_look_me()).toMatchObject({ on: { color: 'nc_rainbow' }, style, fx_next: null });
  await anna.empire_ping({ p_world: 0 });
  expect(await ben.empire_online({})).toContainEqual(expect.objectContaining({ h: '@Anna', s: style }));
  await wear('bd_crown', false);
  expect((await anna.empire_look_me()).style).toEqual({ c: 'rainbow', t: 'Zezo legend' });
  for (const code of ['nc_neon', 'b_bell', 'fireworks', '<b>'])
    await expect(wear(code)).rejects.toThrow('not_owned');
});

test('fireworks are ready again after three hours', async () => {
  const light = () =>
    city.atomic(async (call) => {
      const me = await call.one<Player>`select * from players where id = ${anna.id}`;
      if (me) await useFireworks(call, me);
    });
  await expect(light()).rejects.toThrow('not_owned');
  await own('fireworks');
  await light();
  await expect(light()).rejects.toThrow('fx_wait');
  expect(Date.parse((await anna.empire_look_me()).fx_next ?? '')).toBeGreaterThan(Date.now());
  city.wait(3);
  await light();
});
