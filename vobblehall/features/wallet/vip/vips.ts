import type { VipRecord } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { refreshScreen } from '../../../panel/screens.ts';

/** Everybody who is a VIP, in lower case, when that was asked for last, and the player's own pass. */
export const VIPS: { set: Set<string>; at: number; me: VipRecord | null } = {
  set: new Set(),
  at: 0,
  me: null,
};

/** Asks who is a VIP, at most once a minute. */
export async function vipLoad() {
  if (Date.now() - VIPS.at < 60_000) return;
  VIPS.at = Date.now();
  const [names, me] = await Promise.all([
    rpc('empire_vip_list').catch(() => null),
    verified() ? rpc('empire_vip_me').catch(() => VIPS.me) : null,
  ]);
  if (names) VIPS.set = new Set(names.map((name) => name.toLowerCase()));
  VIPS.me = me;
  refreshScreen('vip');
}
