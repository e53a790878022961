import { SHARE_LIMITS } from '../../records/money/partners.ts';
import { ISLAND } from '../../records/plots.ts';
import { DAY } from '../../records/time.ts';
import { hasMortgage, whyNotBuild } from '../../vobblehall/features/building/building-offer.ts';
import { isOrdinary } from '../../vobblehall/features/building/catalogue.ts';
import { isFixed } from '../../vobblehall/features/land/building-rules.ts';
import { whyNotPay } from '../../vobblehall/features/land/new-land/paying.ts';
import { canOffer } from '../../vobblehall/features/markets/property/sale-on-card.ts';
import { whyNotBorrow } from '../../vobblehall/features/money/bank/cash-loan.ts';
import { install as openBank } from '../../vobblehall/features/money/bank/mortgage-question.ts';
import { largestPart } from '../../vobblehall/features/money/partners/invite.ts';
import { canInvite } from '../../vobblehall/features/money/partners/partners-on-card.ts';
import { whyNotPayPart } from '../../vobblehall/features/money/partners/partners-screen.ts';
import { ZEZO } from '../../vobblehall/map/state.ts';
import { compare } from './compare.ts';
import { at, createOther, type Setup } from './state.ts';

openBank();

/** A possible partner. */
let friend = '';

/** A loan, and shops with partners or open invitations. */
const live: Setup = async (city, player, { is, one }, plots) => {
  const { other, shop, handle } = await createOther(city);
  friend = handle;
  await city.atomic(async (call) => {
    const soon = new Date(call.now.getTime() + DAY);
    if (is(0.3))
      await call.insert('bank_loans', [
        { player: player.id, amount: 2_000, lent_at: call.now, due_at: soon },
      ]);
    const homes = await call.all<{ building: number }>`select building from plots join items on code = item
      where kind = 'home' and owner = ${player.id}`;
    const mortgages = homes
      .slice(0, 2)
      .map(({ building }) => ({ building, amount: one([100, 9_000]), weeks: 5 }));
    const terms = { player: player.id, lent_at: call.now, due_at: soon };
    if (is(0.5))
      await call.insert(
        'bank_loans',
        mortgages.map((loan) => ({ ...terms, ...loan })),
      );
    const places = JSON.stringify([shop, ...plots]);
    const shops = await call.all<{ building: number; owner: string }>`select building, owner from plots
      join items on code = item where kind = 'biz' and lvl < 99
        and (x, y) in (select x, y from json_to_recordset(${places}) as places (x int, y int))`;
    const parts = shops.map(({ building, owner }) => {
      const isOwn = owner === player.id;
      const since = is(0.5) ? call.now : null;
      // Newcomers can't have paid much for their part.
      const price = one(isOwn || !since ? [0, 500, 20_000] : [0, 500]);
      return { building, player: isOwn ? other.id : player.id, pct: one([5, 20, 49]), price, since };
    });
    await call.insert(
      'partners',
      parts.filter(() => is(0.7)),
    );
  });
};

compare(
  {
    async empire_bank_borrow({ player, me, one }) {
      const bank = await player.empire_bank_me();
      return [whyNotBorrow(bank, me), { p_amount: one([1_000, Math.max(1_000, bank.free)]) }];
    },
    async empire_bank_repay({ player }) {
      const [loan] = (await player.empire_bank_me()).loans;
      return loan && [whyNotPay(loan.owed), { p_id: loan.id }];
    },
    empire_bank_mortgage({ plot, me, one }) {
      const home = one(ZEZO.items.filter(({ kind }) => kind === 'home'));
      if (plot.item || !hasMortgage(home, me)) return;
      return [!isOrdinary(home) || whyNotBuild(home, me), { ...at(plot), p_item: home.code }];
    },
    // Partners may get back more than the sale brings. Only the server knows whether the savings cover that.
    empire_sell_building: ({ plot }) => plot.item && [isFixed(plot), at(plot), 'no_coins'],
    async empire_list_sale2({ plot, player, me }) {
      if (plot.x >= ISLAND || (!plot.item && !me.earned)) return;
      const closed = isFixed(plot) || !canOffer(plot);
      const { coins } = closed ? { coins: { least: 5_000 } } : await player.empire_sale_prices(at(plot));
      return [closed, { ...at(plot), p_price: coins.least }];
    },
    async empire_savings_collect({ player }) {
      const { interest } = await player.empire_savings_me();
      return [!interest, {}];
    },
    async empire_savings_withdraw({ player }) {
      const { amount } = await player.empire_savings_me();
      return [!amount, { p_amount: null }];
    },
    async empire_partner_invite({ plot, player, me }) {
      // Newcomers first collect rent.
      if (!me.earned) return;
      const most = plot.item ? largestPart(await player.empire_partners_me(), plot) : 0;
      const closed = !most || !canInvite(plot);
      const offer = { ...at(plot), p_handle: friend, p_pct: Math.max(SHARE_LIMITS.least, most), p_price: 0 };
      // Reasons that concern this partner only appear after the name is entered.
      return [closed, offer, 'is_partner', 'other_part_big'];
    },
    async empire_partner_answer({ player }) {
      const offer = (await player.empire_partners_me()).find(
        (part) => !part.i_own && part.status === 'invited',
      );
      return offer && [offer.refusal || whyNotPayPart(offer.price), { p_id: offer.id, p_accept: true }];
    },
    async empire_partner_end({ player, one }) {
      const parts = await player.empire_partners_me();
      if (!parts.length) return;
      const part = one(parts);
      const { id, i_own, price, status } = part;
      const isBuyBack = i_own && status === 'active';
      return [isBuyBack && whyNotPayPart(price, part), { p_id: id, ...(i_own && { p_price: price }) }];
    },
  },
  live,
);
