import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';

const city = testCity({ isPlayMoney: true });

test('the price that the Studio proposes for an edition may be paid, and one beyond the highest may not', async () => {
  const [anna, ben] = await city.players('@Anna', '@Ben');
  const p_nft = 9000;
  await city.atomic(async (call) => {
    await call.all`update players set earned = 1000000`;
    const work = {
      id: p_nft,
      creator: anna.id,
      name: 'Ducks',
      kind: 'pixel',
      use: 'art',
      supply: 1,
      data: '',
      thumb: '',
    };
    await call.fill('nft_works', [{ ...work, made_at: call.now, minted_at: call.now }]);
    await call.fill('nft_editions', [{ id: p_nft, work: p_nft, serial: 1, owner: anna.id }]);
    const linked = [anna, ben].map(({ id }, at) => ({ player: id, address: `0x${`${at + 1}`.repeat(40)}` }));
    await call.fill(
      'wallets',
      linked.map((wallet) => ({ ...wallet, is_korl: false, dollars: 0 })),
    );
  });
  const { most, value } = await anna.empire_nft_prices({ p_nft });
  const buyFor = async (p_price: number) => {
    await anna.empire_nft_list({ p_nft, p_price });
    const p_listing = (await anna.empire_nft_mine()).owned[0]?.listing?.id ?? null;
    return ben.empire_korl_intent({ p_kind: 'nftbuy', p_listing });
  };
  await expect(buyFor(Math.ceil(1.1 * most))).rejects.toThrow('play_money');
  expect(await buyFor(value)).toMatchObject({ amount: String(value) });
});
