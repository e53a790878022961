import { COINS_PER_DOLLAR, coinPacks, mayBuyCoins } from '../../../records/wallet/payments.ts';
import { openOrders } from '../../city/coins/orders.ts';
import { coinsBought } from '../../city/coins/play-money.ts';
import { addVipDays, VIP_PRICE } from '../../city/vips.ts';
import { need, sale } from '../../define.ts';

/** Extends the Zera Rizo VIP by 30 days. */
export const vip = sale({
  offer: async () => VIP_PRICE,
  handOver: (call, buyer) => addVipDays(call, buyer, 30),
});

/** A pack of city coins. The order's code is its price in dollars. */
export const coins = sale({
  async offer(call, buyer, order) {
    const pack = coinPacks.find(([price]) => String(price) === order.code);
    need(pack, 'bad_code');
    const [dollars] = pack;
    const bought = await coinsBought(call, buyer);
    need(mayBuyCoins(bought, dollars), 'play_coins');
    const open = await openOrders(call, buyer, ['coins'], order);
    need(
      mayBuyCoins(
        bought,
        open.reduce((sum, { code }) => sum + Number(code), dollars),
      ),
      'unpaid_orders',
    );
    return { price: { dollars } };
  },
  handOver: (call, buyer, { code }) => call.pay(buyer.id, Number(code) * COINS_PER_DOLLAR, 'coins bought'),
});
