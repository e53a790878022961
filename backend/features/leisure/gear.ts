/** Tools and packs for gardeners, for $KORL. */
import { hasTool } from '../../../records/leisure/food.ts';
import { gear as all } from '../../content/village/gear.ts';
import { need, type Order, type Player, type Reading, sale } from '../../define.ts';
import { moveFood, toolsOf } from './pantry.ts';

async function offered(call: Reading, buyer: Player, { code }: Order) {
  const item = all.find((one) => one.code === code);
  need(item, 'bad_code');
  need(item.gives || !hasTool(await toolsOf(call, buyer), item.code), 'already_owned');
  return item;
}

export const gear = sale({
  async offer(call, buyer, order) {
    const { korl } = await offered(call, buyer, order);
    return { price: { korl } };
  },
  async handOver(call, buyer, order) {
    const { code, gives, pieces } = await offered(call, buyer, order);
    if (gives) await moveFood(call, buyer.id, { [gives]: pieces });
    else await call.insert('tools', [{ player: buyer.id, code }]);
  },
});
