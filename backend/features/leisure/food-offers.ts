/** Food that players and AI players sell in the Market Hall. */
import type { ShopListing } from '../../../records/leisure/food.ts';
import { coinsFor } from '../../city/coin-prices.ts';
import { saleSides } from '../../city/coins/favours.ts';
import { foodInDeals } from '../../city/economy/markets/food.ts';
import { helpCounts } from '../../city/hall/persons.ts';
import { inWords } from '../../city/markets/bids.ts';
import { inform } from '../../city/players/notices.ts';
import { withdrawNotices } from '../../city/withdraw-notices.ts';
import { type Call, need, type Player, type Reading } from '../../define.ts';
import { foodOf } from './pantry.ts';

interface FoodOffer extends Pick<ShopListing, 'id' | 'code' | 'qty' | 'price' | 'currency'> {
  seller: Player;
}

/** Sellers need a business or a home in the Village. */
export async function mayOpenShop(call: Reading, { id }: Player) {
  const place =
    await call.one`select from plots join items on code = item where owner = ${id} and kind = 'biz'
    union all select from village_homes where owner = ${id} limit 1`;
  return Boolean(place);
}

/** Finds closed offers, too, as a buyer may have paid for one. */
export async function offerOf(call: Reading, id: number | null): Promise<FoodOffer> {
  const offer = await call.one<FoodOffer>`select * from food_offers where id = ${id}`;
  const seller = await call.one<Player>`select * from players where id = ${offer?.seller}`;
  need(offer && seller, 'listing_gone');
  return { ...offer, seller };
}

export async function sidesOf(
  call: Reading,
  buyer: Player,
  { seller, code, price, currency }: FoodOffer,
  pieces: number,
) {
  const worth = foodInDeals(code, await helpCounts(call, seller, buyer));
  const isKorl = currency === 'korl';
  const paid = isKorl ? await coinsFor(call, pieces * price) : pieces * price;
  return saleSides(
    call,
    { player: buyer, worth: pieces * worth.buyer },
    { player: seller, worth: pieces * worth.seller },
    paid,
    isKorl,
  );
}

/** Updates a single notice with all sales of an offer since the seller last read it. */
export async function notifySeller(call: Call, { id, seller, code, price, currency }: FoodOffer) {
  const sales = await call.one<{
    sold: number;
    qty: number;
  }>`select sold, qty from food_offers where id = ${id}`;
  const { sold = 0, qty = 0 } = sales ?? {};
  const { icon, name } = foodOf(code);
  const earned = inWords({ price: sold * price, currency });
  const about = `food ${id}`;
  await withdrawNotices(call, about);
  await inform(call, [seller.id], {
    about,
    text: `${icon} ${name} · ${sold} sold for ${earned} · ${qty ? `${qty} left in your shop` : 'sold out'}`,
    screen: 'hall2',
  });
}
