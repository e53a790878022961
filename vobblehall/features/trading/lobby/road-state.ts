import { get, rpc } from '../../../core/backend.ts';
import { handle, isX, verified } from '../../../core/player.ts';
import { ls } from '../../../shared/device.ts';
import { nameParameter } from '../desk/account.ts';

/** The player's progress on the road to the prize, and whether the box is open or hidden on this device. */
export const ROAD = {
  wallet: null as string | null,
  clan: null as number | null,
  open: ls('korl-road-open', true),
  hide: ls('korl-road-hide', false),
};

/** Loads the player's clan and wallet. Only X accounts can link a wallet. */
export async function roadLoad() {
  const name = handle();
  const key = nameParameter(name ?? '');
  const [clans, wallet] = await Promise.all([
    verified()
      ? get<{ clan_id: number }[]>(`clan_tags?select=clan_id&handle_key=eq.${key}`).catch(() => [])
      : [],
    isX() ? rpc('my_wallet').catch(() => null) : null,
  ]);
  // The player may have signed out meanwhile.
  if (name === handle()) Object.assign(ROAD, { clan: clans[0]?.clan_id ?? null, wallet });
}
