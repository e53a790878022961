import type { ChatMessage } from '../../../../records/players/chat.ts';
import { aiPlayers } from '../../../core/ai-players.ts';
import { rpc } from '../../../core/backend.ts';
import { versionsOf } from '../../../core/news/news.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { whenCalled } from '../../../core/parts.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { mapChannel } from '../social/map-channel.ts';
import { sendLine } from '../social/send-line.ts';
import { bubbleShow } from './bubble.ts';
import { emoteShow } from './emote.ts';

export const fxShow = whenCalled(() => import('./fireworks-show.ts'), 'fxShow');

/** When the player arrives, messages older than this aren't shown. */
const MAX_AGE_MS = 45_000;

/** The channel of the current map. */
const MF = {
  w: undefined as number | undefined,
  /** The highest id so far. 0 before the first answer. */
  last: 0,
  /** The channel's version at the last request. */
  version: undefined as string | undefined,
  /** Ids that were sent or shown on this page, so that nothing appears twice. */
  shown: new Set<number>(),
};

/** Shows what other players have sent to this map since the last call. */
export async function mapFeed() {
  if (document.hidden || curTab !== 'zezo' || !document.querySelector('.cmapw')) return;
  if (MF.w !== ZEZO.world) Object.assign(MF, { w: ZEZO.world, last: 0, version: undefined });
  const { w, last } = MF;
  const version = versionsOf(`talk:${mapChannel()}`);
  if (version && version === MF.version) return;
  const args = { p_channel: mapChannel(), p_after: last };
  const news = await rpc('empire_chat_list', args).catch(() => null);
  if (!news || w !== ZEZO.world) return;
  MF.version = version;
  for (const line of news.msgs) {
    MF.last = Math.max(MF.last, line.id);
    const isOld = !last && cityNow() - Date.parse(line.at) > MAX_AGE_MS;
    if (line.mine || isOld || MF.shown.has(line.id)) continue;
    MF.shown.add(line.id);
    play(line);
    if (last && line.kind === 'msg') void notifyOf(line);
  }
}

/** Sends something to everyone on this map. The caller has already shown it to the player. */
export async function sendHere(p_kind: 'msg' | 'emote', p_body: string) {
  MF.shown.add(await sendLine(mapChannel(), p_kind, p_body));
}

function play(line: ChatMessage) {
  if (line.kind === 'emote') emoteShow(line.t, line.h);
  else if (line.kind === 'fx') fxShow(line.h);
  else bubbleShow(line);
}

/** Notifies the player of a message. Leaves out AI players, and players who have the chat or a dialog open. */
async function notifyOf({ h, t }: ChatMessage) {
  if ((await aiPlayers()).has(h.toLowerCase())) return;
  if (document.querySelector('#cpanel .cheard, dialog[open]')) return;
  zezoNotify('nChat', `💬 ${h}: ${t.slice(0, 60)}`, 8000);
}
