import type { ChatMessage } from '../../../../records/players/chat.ts';
import { rpc } from '../../../core/backend.ts';
import { marksOf } from '../../../core/news/news.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { whenCalled } from '../../../core/parts.ts';
import { residents } from '../../../core/residents.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { mapChannel } from '../social/map-channel.ts';
import { sendLine } from '../social/send-line.ts';
import { bubbleShow } from './bubble.ts';
import { emoteShow } from './emote.ts';

export const fxShow = whenCalled(() => import('./fireworks-show.ts'), 'fxShow');

/** Of what happened before the player came, in milliseconds. */
const FRESH = 45_000;

/** The map whose channel is followed. */
const MF = {
  w: undefined as number | undefined,
  /** The highest id received from it, 0 before the first one. */
  last: 0,
  /** What the channel showed when it was last asked. */
  mark: undefined as string | undefined,
  /** What this page has sent or shown: nothing is seen twice. */
  shown: new Set<number>(),
};

/** Shows what others have sent to the map on screen since the last time. */
export async function mapFeed() {
  if (document.hidden || curTab !== 'zezo' || !document.querySelector('.cmapw')) return;
  if (MF.w !== ZEZO.world) Object.assign(MF, { w: ZEZO.world, last: 0, mark: undefined });
  const { w, last } = MF;
  const mark = marksOf(`talk:${mapChannel()}`);
  if (mark && mark === MF.mark) return;
  const asked = { p_channel: mapChannel(), p_after: last };
  const news = await rpc('empire_chat_list', asked).catch(() => null);
  if (!news || w !== ZEZO.world) return;
  MF.mark = mark;
  for (const line of news.msgs) {
    MF.last = Math.max(MF.last, line.id);
    const isOld = !last && cityNow() - Date.parse(line.at) > FRESH;
    if (line.mine || isOld || MF.shown.has(line.id)) continue;
    MF.shown.add(line.id);
    play(line);
    if (last && line.kind === 'msg') void tell(line);
  }
}

/** Sends something to everybody on this map. The player has seen it by then. */
export async function sendHere(p_kind: 'msg' | 'emote', p_body: string) {
  MF.shown.add(await sendLine(mapChannel(), p_kind, p_body));
}

function play(line: ChatMessage) {
  if (line.kind === 'emote') emoteShow(line.t, line.h);
  else if (line.kind === 'fx') fxShow(line.h);
  else bubbleShow(line);
}

/**
 * Nothing comes between a newcomer and the first rent, or over a window in which somebody makes something, and whoever has
 * the chat open reads it there. The small talk of the city's own people needs no message beside its bubble.
 */
async function tell({ h, t }: ChatMessage) {
  if ((await residents()).has(h.toLowerCase())) return;
  if (!ZEZO.me?.earned || document.querySelector('#cpanel .cheard, dialog[open]')) return;
  zezoNotify('nChat', `💬 ${h}: ${t.slice(0, 60)}`, 8000);
}
