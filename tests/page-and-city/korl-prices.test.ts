import { expect, test } from 'vitest';
import { vehicles } from '../../backend/city/economy/vehicles.ts';
import { makersBoosts } from '../../backend/content/creations/boosts.ts';
import { pets } from '../../backend/content/leisure/pets.ts';
import { korlGoods } from '../../backend/content/shops/korl-goods.ts';
import { gear } from '../../backend/content/village/gear.ts';
import { testCity } from '../../backend/testing/city.ts';
import { enrich } from '../../backend/testing/land.ts';
import type { MeRecord } from '../../records/city.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { discountedKorl } from '../../vobblehall/panel/korl-price.ts';

const city = testCity({ isPlayMoney: true });

const lists: Record<string, readonly { code: string; korl?: number | null }[]> = {
  vehicle: vehicles,
  gear,
  pet: pets,
  xitem: korlGoods.filter(({ kind }) => kind === 'look'),
};

test.each([
  ['a KORL Wallet', 12],
  ['another wallet', 0],
])('players with %s pay the listed prices', async (_, dollars) => {
  const [player] = await city.players(`@Buyer${dollars}`);
  await enrich(city, player, 5_000_000);
  const wallet = { player: player.id, address: `0x${dollars}`, is_korl: dollars > 0, dollars };
  await city.atomic((call) => call.insert('wallets', [wallet]));
  ZEZO.me = (await player.empire_me()) as MeRecord;
  for (const [p_kind, list] of Object.entries(lists)) {
    const { code: p_code = '', korl = 0 } = list.find((one) => one.korl) ?? {};
    const { amount } = await player.empire_korl_intent({ p_kind, p_code });
    expect(amount, p_kind).toBe(String(discountedKorl(korl ?? 0)));
    expect(Number(amount) < (korl ?? 0)).toBe(dollars > 0);
  }
  const { makers } = await player.empire_korl_perks_me();
  expect(makers.map(({ korl }) => korl)).toEqual(makersBoosts.map(({ korl }) => discountedKorl(korl)));
});
