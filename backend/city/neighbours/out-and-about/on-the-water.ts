/** AI players rent out kayaks and ride jet skis, so that there is life off the beach. */
import { USUAL_RENT } from '../../../../records/markets/beach-rentals.ts';
import { type Call, every, once, Refused } from '../../../define.ts';
import { isReserved } from '../../coins/reservations.ts';
import { hutPrices } from '../../economy/markets/rentals.ts';
import { diceOf, pick } from '../../founding/dice.ts';
import { craftOf, rentFromPlayer, ride, scarceCraft } from '../../markets/beach-rentals.ts';
import { aiPlayersOf } from '../neighbours.ts';

const RIDERS = 3;
const MIN_BALANCE = 10 * hutPrices.jetski;

export const firstCraft = once(async (call) => {
  const owners = (await aiPlayersOf(call)).map(({ id }) => id);
  for (const [model, price] of Object.entries(USUAL_RENT))
    await call.all`insert into craft_offers (vehicle, price)
      select id, ${price} from vehicles where model = ${model} and owner = any(${owners})`;
});

/** Players' craft that cost no more than usual. */
async function fairOffers(call: Call, aiPlayers: string[]) {
  const offers = await call.all<{ id: number; model: string; price: number }>`select id, model, price
    from craft_offers join vehicles on id = vehicle where price > 0 and owner <> all(${aiPlayers})
      and not exists (select from craft_rides where craft_rides.vehicle = vehicles.id and until > ${call.now})
    order by id`;
  return offers.filter(({ model, price }) => price <= (USUAL_RENT[model] ?? 0));
}

export const neighboursAfloat = every(3600, async (call) => {
  const aiPlayers = await aiPlayersOf(call);
  const ids = aiPlayers.map(({ id }) => id);
  const riders = await call.all<{ rider: string }>`select rider from craft_rides
    where rider = any(${ids}) and until > ${call.now}`;
  const ashore = aiPlayers.filter(
    ({ id, balance }) => balance > MIN_BALANCE && !riders.some(({ rider }) => rider === id),
  );
  if (riders.length >= RIDERS || !ashore.length) return;
  const rider = pick(ashore, diceOf(call));
  for (const { id } of await fairOffers(call, ids)) {
    if (await isReserved(call, scarceCraft(id).thing)) continue;
    try {
      const craft = await craftOf(call, id);
      return await rentFromPlayer(call, rider, craft, 1, craft.price);
    } catch (error) {
      // Owners who have recently got much from others have to wait for players.
      if (!(error instanceof Refused)) throw error;
    }
  }
  await ride(call, rider, { id: null, model: 'jetski' }, 1);
  await call.pay(rider.id, -hutPrices.jetski, 'beach rental');
});
