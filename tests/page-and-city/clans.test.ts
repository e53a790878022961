import { canClaim, landToClaim } from '../../vobblehall/features/land/new-land/free-land.ts';
import { whyNotPay, whyNotPayPlot } from '../../vobblehall/features/land/new-land/paying.ts';
import { whyNotHere } from '../../vobblehall/map/plots/land-for-sale.ts';
import { compare } from './compare.ts';
import { at, createOther, landNear, type Setup } from './state.ts';

/** Another member of the player's clan. */
let friend = '';

/** Most players are in a clan, which may have a district. */
const live: Setup = async (city, player, { is }) => {
  if (is(0.2)) return;
  const { other, handle } = await createOther(city);
  friend = handle;
  await city.atomic(async (call) => {
    const tag = `A${player.id.slice(0, 4)}`;
    const clan = await call.one<{
      id: number;
    }>`insert into clans (name, tag, logo) values (${tag}, ${tag}, '{}') returning id`;
    await call.all`update players set clan = ${clan?.id} where id in (${player.id}, ${other.id})`;
  });
};

compare(
  {
    async empire_buy_land(state) {
      const { me, player, is } = state;
      const free = is(0.5) ? landToClaim(me) : landNear(state);
      if (!free) return;
      const price = await player.empire_land_price({ px: free.x, py: free.y });
      const closed = !canClaim(me, free) || whyNotHere(free) || whyNotPayPlot(price);
      return [closed, { ...at(free), p_claim: true }];
    },
    async empire_loan_offer({ me, player, one }) {
      if (!me.clan) return;
      const p_amount = one([100, 3_000, 8_000]);
      const offer = { p_to: friend, p_amount, p_interest_bps: 0, p_days: 7 };
      const most = (await player.empire_may_give({ p_to: friend })) ?? Number.POSITIVE_INFINITY;
      return [whyNotPay(p_amount) || p_amount > most, offer];
    },
  },
  live,
);
