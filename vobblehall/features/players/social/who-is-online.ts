import type { OnlineRow } from '../../../../records/players/chat.ts';
import { rpc } from '../../../core/backend.ts';
import { marksOf } from '../../../core/news/news.ts';
import { slot } from '../../../core/slot.ts';
import { myKey } from '../../../map/plots/identity.ts';

/** Who was online when it was last asked, the player among them. A failed question leaves them. */
export const ON: { rows?: OnlineRow[]; hasFailed: boolean; at: number; mark?: string | undefined } = {
  hasFailed: false,
  at: 0,
};

/** The answer is another one than before. */
export const onlineRead = slot(() => {});

/** Asks who is online, unless it was just done, or the server says that nobody has come or gone. */
export async function readOnline(fresh = 0) {
  const mark = marksOf('online');
  if (Date.now() - ON.at < fresh || (fresh && mark && mark === ON.mark)) return;
  ON.at = Date.now();
  const before = JSON.stringify([ON.rows, ON.hasFailed]);
  const rows = await rpc('empire_online', { p_world: null }).catch(() => null);
  ON.hasFailed = !rows;
  if (rows) Object.assign(ON, { rows, mark });
  if (JSON.stringify([ON.rows, ON.hasFailed]) !== before) onlineRead();
}

/** Everybody else who is out and about, the city's own people among them. */
export function othersAbout() {
  return (ON.rows ?? []).filter(({ h }) => h.toLowerCase() !== myKey());
}

/** How many players are online, the one who looks among them, as the chat counts them. */
export function countOnline() {
  return (ON.rows ?? []).filter(({ npc }) => !npc).length;
}

/** The other players who are online. */
export function othersOnline() {
  return othersAbout().filter(({ npc }) => !npc);
}
