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

/**
 * From where to where a player may ask $KORL for something of theirs, so that others may pay it. Every screen asks this
 * before its player names a price. For plots, which go for coins, too, `empire_sale_prices` tells both.
 */
export const empire_fair_prices = reads({ p_kind: text, p_id: int }, async (call, { p_kind, p_id }) => {
  const me = await call.me();
  if (wares.has(p_kind)) {
    const thing = await thingOf(call, p_kind, p_id);
    await needFree(call, thing, p_kind, p_id);
    const range = await fairKorlPrices(call, me, thing.worth);
    if (p_kind !== NFT) return range;
    // What it has cost may always be asked for it, whatever becomes of the price of $KORL.
    const value = feeOf(await editionBy(call, p_id));
    return { least: Math.min(value, range.least), most: Math.max(value, range.most), value };
  }
  if (p_kind === 'home') return fairKorlPrices(call, me, (await ownHome(call, me, p_id)).value);
  if (p_kind === 'edition')
    return fairResales(call, me, limitedPrice((await ownEdition(call, me, p_id)).code));
  // On the chain, players ask anything of their own $KORL.
  if (!call.isPlayMoney) return { least: 1, most: ALL_KORL };
  const worth = await tokenWorth(call, p_kind, p_id);
  if (worth) return fairResales(call, me, worth);
  // Works and rents may wait for a buyer until what their owner got lately is forgotten.
  return { least: 1, most: await mostKorlAtOnce(call, me) };
});
