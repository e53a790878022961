import { COINS_PER_DOLLAR, coinPacks, vipRules } from '../../../records/wallet/payments.ts';
import { addVipDays, VIP_PRICE } from '../../city/vips.ts';
import { need, sale } from '../../define.ts';

export const vip = sale({
  offer: async () => VIP_PRICE,
  handOver: (call, buyer) => addVipDays(call, buyer, vipRules.days),
});

/** A pack of city coins. The order's code is its price in dollars. */
export const coins = sale({
  async offer(_call, _buyer, { code }) {
    const pack = coinPacks.find(([price]) => String(price) === code);
    need(pack, 'bad_code');
    return { price: { dollars: pack[0] } };
  },
  handOver: (call, buyer, { code }) => call.pay(buyer.id, Number(code) * COINS_PER_DOLLAR, 'coins bought'),
});
