/** AI players in the Village sell food that the counter of the Market Hall lacks. */
import { counterPrice } from '../../content/village/foods.ts';
import { STOCK, stalls } from '../../content/village/stalls.ts';
import { every, once } from '../../define.ts';
import { foodOf } from './pantry.ts';

export const firstStalls = once(async (call) => {
  const sellers = await call.all<{ id: string }>`select players.id
    from village_homes join players on players.id = owner where is_neighbour order by village_homes.id`;
  const offers = stalls.flatMap((codes, index) => {
    const seller = sellers[index % sellers.length]?.id;
    return codes.map((code) => ({ seller, code, qty: STOCK, price: counterPrice(foodOf(code).sell) }));
  });
  if (!sellers.length) return;
  await call.insert(
    'food_offers',
    offers.map((offer) => ({ ...offer, currency: 'coins', listed_at: call.now })),
  );
});

export const stallStock = every(30 * 60, (call) => {
  return call.all`update food_offers set qty = ${STOCK} from players
    where players.id = seller and is_neighbour and qty < ${STOCK}`;
});
