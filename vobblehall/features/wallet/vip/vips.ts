import type { VipRecord } from '../../../../records/wallet/payments.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { refreshScreen } from '../../../panel/screens.ts';

/** The cached handles of all VIPs, in lower case, and the player's own pass. */
export const VIPS: { set: Set<string>; at: number; me: VipRecord | null } = {
  set: new Set(),
  at: 0,
  me: null,
};

let lastPlayer = '';

/** Reloads the VIPs, at most once a minute for each player. */
export async function vipLoad() {
  if (lastPlayer !== myKey()) Object.assign(VIPS, { at: 0, me: null });
  lastPlayer = myKey();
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
