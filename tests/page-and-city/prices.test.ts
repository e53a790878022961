import { GIFT } from '../../records/players/profiles.ts';
import { ISLAND } from '../../records/plots.ts';
import { isFixed } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { canOffer } from '../../vobblehall/features/markets/property/sale-on-card.ts';
import { compare } from './compare.ts';
import { at, createOther, type Setup } from './state.ts';

const PET = 7_000_000;
let seller = 0;
let friend = '';

/** Players have a wallet, a pet, a home in the Village, and a friend to give coins to. */
const live: Setup = async (city, { id: owner }) => {
  friend = (await createOther(city)).handle;
  seller++;
  await city.atomic(async (call) => {
    await call.insert('wallets', [{ player: owner, address: `0x${owner}`, is_korl: false, dollars: 0 }]);
    await call.insert('pets', [
      { id: PET + seller, owner, code: 'rabbit', name: 'Bun', active: false, fed_at: call.now },
    ]);
    await call.all`insert into village_homes (id, owner, value) values (5, ${owner}, 200000)
      on conflict (id) do update set owner = excluded.owner, ask = null`;
  });
};

compare(
  {
    async empire_gift({ player }) {
      const most = Math.min(GIFT.most, (await player.empire_may_give({ p_to: friend })) ?? GIFT.most);
      const p_amount = Math.max(GIFT.least, most);
      return [most < GIFT.least || whyNotPay(p_amount), { p_handle: friend, p_amount }];
    },
    async empire_list_sale2({ player, plot, one }) {
      if (isFixed(plot) || !canOffer(plot)) return;
      const { coins, korl } = await player.empire_sale_prices(at(plot));
      const inKorl = plot.x >= ISLAND || one([true, false]);
      const { least, most } = inKorl ? korl : coins;
      const price = one([least, most]);
      return [false, { ...at(plot), ...(inKorl ? { p_korl: price } : { p_price: price }) }];
    },
    async empire_vhome_set({ player, one }) {
      const { least, most } = await player.empire_fair_prices({ p_kind: 'home', p_id: 5 });
      return [false, { p_home: 5, p_ask: one([least, most]) }];
    },
    async empire_auction_create({ player, one }) {
      const pet = { p_kind: 'pet', p_id: PET + seller };
      const { least, most } = await player.empire_fair_prices(pet);
      return [false, { ...pet, p_start: Math.max(100, one([least, most])), p_hours: 24 }];
    },
  },
  live,
);
