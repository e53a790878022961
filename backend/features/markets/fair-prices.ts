import { ALL_KORL } from '../../../records/wallet/payments.ts';
import { fairKorlPrices, fairResales, mostKorlAtOnce } from '../../city/coins/favours.ts';
import { limitedPrice } from '../../city/economy/limited-buildings.ts';
import { editionBy, feeOf, NFT } from '../../city/furnishing/nft-studio/editions.ts';
import { needFree } from '../../city/markets/bids.ts';
import { thingOf, wares } from '../../city/markets/wares/wares.ts';
import { ownHome } from '../../city/village/homes.ts';
import { int, reads, text } from '../../define.ts';
import { tokenWorth } from './deeds/buying.ts';
import { ownEdition } from './editions.ts';

/** The range of $KORL prices that others can pay for a player's thing. Plots use `empire_sale_prices` instead. */
export const empire_fair_prices = reads({ p_kind: text, p_id: int }, async (call, { p_kind, p_id }) => {
  const me = await call.me();
  if (wares.has(p_kind)) {
    const thing = await thingOf(call, p_kind, p_id);
    await needFree(call, thing, p_kind, p_id);
    const range = await fairKorlPrices(call, me, thing.worth);
    if (p_kind !== NFT) return range;
    // Players can always ask for what they have paid for it, even if the price of $KORL changes.
    const value = feeOf(await editionBy(call, p_id));
    return { least: Math.min(value, range.least), most: Math.max(value, range.most), value };
  }
  if (p_kind === 'home') return fairKorlPrices(call, me, (await ownHome(call, me, p_id)).value);
  if (p_kind === 'edition')
    return fairResales(call, me, limitedPrice((await ownEdition(call, me, p_id)).code));
  // With real money, players can ask any price on the chain.
  if (!call.isPlayMoney) return { least: 1, most: ALL_KORL };
  const worth = await tokenWorth(call, p_kind, p_id);
  if (worth) return fairResales(call, me, worth);
  // The offer can stay open until the seller's recent gains no longer count.
  return { least: 1, most: await mostKorlAtOnce(call, me) };
});
