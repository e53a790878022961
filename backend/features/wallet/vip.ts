import type { VipRecord } from '../../../records/wallet/payments.ts';
import { priceOf } from '../../city/coin-prices.ts';
import { VIP_PRICE, vipUntil } from '../../city/vips.ts';
import { reads, unlessRefused } from '../../define.ts';

export const empire_vip_list = reads({}, async (call) => {
  const vips = await call.all<{ handle: string }>`select handle from vips join players on players.id = player
    where until > ${call.now} order by handle`;
  return vips.map(({ handle }) => handle);
});

export const empire_vip_me = reads({}, async (call, _, settings): Promise<VipRecord> => {
  const me = await call.me();
  const until = await vipUntil(call, me);
  const price = await unlessRefused(priceOf(call, settings, me, VIP_PRICE));
  return { vip: until !== null, until: until?.toISOString() ?? null, korl: price?.korl ?? null };
});
