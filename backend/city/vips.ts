import { vipRules } from '../../records/wallet/payments.ts';
import type { Call, Player, Reading } from '../define.ts';

export const VIP_PRICE = { price: { dollars: vipRules.dollars } };

export async function vipUntil(call: Reading, player: Player) {
  const pass = await call.one<{ until: Date }>`select until from vips where player = ${player.id}`;
  return pass && pass.until > call.now ? pass.until : null;
}

export function addVipDays(call: Call, player: Player, days: number) {
  return call.all`insert into vips values (${player.id}, ${call.now}::timestamptz + make_interval(days => ${days}))
    on conflict (player) do update
      set until = greatest(vips.until, ${call.now}) + make_interval(days => ${days})`;
}
