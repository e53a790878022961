import type { OnlineRow } from '../../../../records/players/chat.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { slot } from '../../../core/slot.ts';
import { myKey } from '../../../map/plots/identity.ts';

/** The last answer, which includes the player. A failure doesn't change it. */
export const ON: { rows?: OnlineRow[]; hasFailed: boolean; at: number; mark?: string | undefined } = {
  hasFailed: false,
  at: 0,
};

/** Runs when the answer has changed. */
export const onlineRead = slot(() => {});

/** Reloads who is online, unless the answer is fresh or the server has reported no change. */
export async function readOnline(fresh = 0) {
  const mark = versionsOf('online');
  if (Date.now() - ON.at < fresh || (fresh && mark && mark === ON.mark)) return;
  ON.at = Date.now();
  const before = JSON.stringify([ON.rows, ON.hasFailed]);
  const rows = await rpc('empire_online', { p_world: null }).catch(() => null);
  ON.hasFailed = !rows;
  if (rows) Object.assign(ON, { rows, mark });
  if (JSON.stringify([ON.rows, ON.hasFailed]) !== before) onlineRead();
}

/** Returns everyone online but the player, including AI players. */
export function othersAbout() {
  return (ON.rows ?? []).filter(({ h }) => h.toLowerCase() !== myKey());
}

/** Counts the real players online, including the player. */
export function countOnline() {
  return (ON.rows ?? []).filter(({ npc }) => !npc).length;
}

export function othersOnline() {
  return othersAbout().filter(({ npc }) => !npc);
}
