/** Jet skis and kayaks for rent by the day, from the beach hut or from players. */
import { formatEther } from 'viem';
import {
  type CraftOffer,
  KNOWN_RENTALS,
  RENTAL_PRICES,
  type WaterInfo,
} from '../../../records/markets/beach-rentals.ts';
import { coinsFor } from '../../city/coin-prices.ts';
import { needFairPrices, recordFavours, saleSides } from '../../city/coins/favours.ts';
import { isReserved } from '../../city/coins/reservations.ts';
import { hutPrices } from '../../city/economy/markets/rentals.ts';
import {
  type Craft,
  craftOf,
  hutPriceOf,
  needCraft,
  needRide,
  rentFromPlayer,
  ride,
  scarceCraft,
} from '../../city/markets/beach-rentals.ts';
import {
  amount,
  int,
  need,
  needAgreed,
  optional,
  type Player,
  proc,
  type Reading,
  reads,
  sale,
  text,
} from '../../define.ts';

/** The player's own offers, and the best ones for each model: free ones first, then by price. */
function offersFor(call: Reading, player: string | null) {
  return call.all<CraftOffer>`with offers as (
      select craft_offers.vehicle as car, vehicles.model, handle as owner, price, korl, until as busy,
        owner is not distinct from ${player} as mine
      from craft_offers join vehicles on vehicles.id = craft_offers.vehicle join players on players.id = owner
        left join craft_rides on craft_rides.vehicle = vehicles.id and until > ${call.now}
    ), ranked as (
      select *, row_number() over (partition by mine, model order by busy nulls first, price = 0, price, korl, car) as place
      from offers
    )
    select car, model, owner, price, korl, busy, mine from ranked where mine or place <= ${KNOWN_RENTALS}
    order by mine desc, busy nulls first, price = 0, price, korl, car`;
}

export const empire_water_info = reads({}, async (call): Promise<WaterInfo> => {
  const me = await call.signedInPlayer();
  const player = me?.id ?? null;
  const mine = await call.all<WaterInfo['mine'][number]>`select craft_rides.model, handle as owner, until
    from craft_rides left join vehicles on vehicles.id = vehicle left join players on players.id = owner
    where rider = ${player} and until > ${call.now} order by until`;
  const zezo = Object.entries(hutPrices).map(([model, price]) => ({ model, price }));
  return { mine, zezo, offers: await offersFor(call, player) };
});

/** Rents a craft for coins, from the hut or from another player. */
export const empire_water_rent = proc(
  { p_car: optional(int), p_model: optional(text), p_days: int, p_price: optional(amount) },
  async (call, { p_car, p_model, p_days: days, p_price }) => {
    const me = await call.me();
    await needRide(call, me, days);
    if (p_car !== null) {
      await rentFromPlayer(call, me, await craftOf(call, p_car), days, p_price);
      return true;
    }
    const price = hutPriceOf(p_model);
    need(p_model && price, 'bad_model');
    needAgreed(price, p_price);
    await ride(call, me, { id: null, model: p_model }, days);
    await call.pay(me.id, -days * price, 'beach rental');
    return true;
  },
);

export const empire_water_offer2 = proc(
  { p_car: int, p_price: amount, p_korl: optional(amount) },
  async (call, { p_car, p_price: price, p_korl }) => {
    const me = await call.me();
    const korl = p_korl || null;
    const craft = await craftOf(call, p_car);
    need(craft.owner.id === me.id, 'listing_gone');
    const prices = [price, korl].filter((each) => each);
    need(prices.length && prices.every((each) => each && each >= RENTAL_PRICES.least), 'bad_price');
    need(
      prices.every((each) => each && each <= RENTAL_PRICES.most),
      'price_cap',
    );
    await needFairPrices(call, me, 0, { price, korl });
    const wallet = await call.one`select player from wallets where player = ${me.id}`;
    need(wallet || !korl, 'no_wallet');
    await call.all`insert into craft_offers values (${p_car}, ${price}, ${korl})
      on conflict (vehicle) do update set price = excluded.price, korl = excluded.korl,
        raised_at = case when excluded.price > craft_offers.price then ${call.now} else craft_offers.raised_at end`;
    return true;
  },
);

export const empire_water_unoffer = proc({ p_car: int }, async (call, { p_car }) => {
  const me = await call.me();
  const craft = await craftOf(call, p_car);
  need(craft.isOffered && craft.owner.id === me.id, 'listing_gone');
  need(!(await isReserved(call, scarceCraft(p_car).thing)), 'listing_busy');
  await call.all`delete from craft_offers where vehicle = ${p_car}`;
  return true;
});

/** Real $KORL is never a gift. Play money counts like coins. */
async function sidesOf(call: Reading, rider: Player, { owner, model }: Craft, days: number, korl: number) {
  const worth = call.isPlayMoney ? days * (hutPriceOf(model) ?? 0) : 0;
  const paid = await coinsFor(call, korl);
  return saleSides(call, { player: rider, worth }, { player: owner, worth: 0 }, paid, true);
}

/** Rents a craft for $KORL, which goes to the owner's wallet. The order's code is the number of days. */
export const water = sale({
  async offer(call, rider, order) {
    const days = Number(order.code);
    await needRide(call, rider, days, order);
    const craft = await craftOf(call, order.listing);
    needCraft(rider, craft, 'korl');
    const korl = days * (craft.korl ?? 0);
    const sides = await sidesOf(call, rider, craft, days, korl);
    return { price: { korl }, seller: craft.owner.id, sides };
  },
  scarce: async (_call, { listing }) => scarceCraft(listing),
  // The rental counts at this price even if the owner has changed or withdrawn the offer.
  async handOver(call, rider, { listing, code, korl }) {
    const craft = await craftOf(call, listing);
    need(!craft.isOut, 'listing_gone');
    const paid = Number(formatEther(BigInt(korl)));
    await recordFavours(call, ...(await sidesOf(call, rider, craft, Number(code), paid)));
    await ride(call, rider, craft, Number(code));
  },
});
