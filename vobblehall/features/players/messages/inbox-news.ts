import type { Gift, Inbox } from '../../../../records/players/profiles.ts';
import { once } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { marksOf, newsCame } from '../../../core/news/news.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { curTab, tab } from '../../../core/page/tabs.ts';
import { onWho, verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { inTheCity } from '../../../panel/in-the-city.ts';
import { openScreen } from '../../../panel/screens.ts';
import { pts } from '../../../shared/format.ts';
import { settings } from '../../../shared/settings.ts';
import { whenHeard } from '../../../shared/uninvited.ts';
import { hearNotices, openActivity, settleNotices } from '../notices.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** Messages and requests as they were last read. */
    inbox?: Inbox;
  }
}

/** What waited for the player when that was last asked for, and when they were told of it: there may be more by now. */
let asked: string | undefined;
let heard: string | undefined;
/** The last answer whose messages and requests the player was told of. */
let announced: Inbox | undefined;

/** Other messages or requests wait for the player than before. */
export const inboxChanged = slot(() => {});

let reading: Promise<Inbox> | undefined;

/** Whoever asks while it is under way waits for the same answer: the player hears of what it tells once. */
export function readInbox() {
  reading ??= read().finally(() => {
    reading = undefined;
  });
  return reading;
}

/** The city tells gifts and notices a single time: where an answer gets lost, it is asked for the same one again. */
async function read() {
  const mark = marksOf('mail');
  const inbox = await once('empire_inbox');
  asked = mark;
  const told = { gifts: [], notices: [] };
  const isNew = JSON.stringify({ ...inbox, ...told }) !== JSON.stringify({ ...ZEZO.inbox, ...told });
  ZEZO.inbox = inbox;
  if (inbox.gifts.length) {
    const way = { text: 'See it', press: openActivity };
    whenHeard(() => zezoNotify('nMsg', wordsFor(inbox.gifts), 0, way));
    void zezoLoad(true);
  }
  // A server of the version before doesn't say.
  settleNotices(inbox.settled ?? []);
  if (inbox.notices.length) {
    hearNotices(inbox.notices);
    void zezoLoad(true);
  }
  if (isNew) inboxChanged();
  return inbox;
}

function wordsFor(gifts: Gift[]) {
  const [{ from, note }, ...more] = gifts as [Gift, ...Gift[]];
  const coins = pts(gifts.reduce((sum, gift) => sum + gift.coins, 0));
  if (more.length) return `🎁 ${zezoT(`${gifts.length} gifts brought you ${coins} coins`)}`;
  const said = zezoT(`${from} gave you ${coins} coins`);
  return `🎁 ${said}${note ? `: “${note}”` : ''}`;
}

/** Tells the player of messages and requests that have come since the inbox was last read. */
export async function v5InboxPoll() {
  if (!verified() || curTab !== 'zezo' || (document.hidden && !settings().nSys)) return;
  const before = ZEZO.inbox;
  const mark = marksOf('mail');
  if (mark && mark === heard) return;
  const now = await readInbox().catch(() => undefined);
  if (now) heard = asked;
  if (!before || !now || now === announced) return;
  announced = now;
  if (latest(now.requests) > latest(before.requests))
    zezoNotify('nMsg', `📨 ${zezoT('New follow request: open Messages')}`, 0, toMessages);
  else if (latest(now.convs.filter(({ h, unread }) => unread && h !== beingRead())) > latest(before.convs))
    zezoNotify('nMsg', `💬 ${zezoT('New message: open Messages')}`, 0, toMessages);
}

const toMessages = { text: 'See it', press: () => inTheCity('social') };

/** Whose messages are open: the next one shows up there by itself. */
function beingRead() {
  return openScreen() === 'chat' && !document.hidden ? ZEZO.chatWith : undefined;
}

function latest(list: { at: string }[]) {
  return Math.max(0, ...list.map(({ at }) => Date.parse(at)));
}

export function install() {
  onWho.after('inbox', () => {
    delete ZEZO.inbox;
  });
  const look = () => void v5InboxPoll();
  // At first, the page has more urgent questions.
  setTimeout(() => {
    look();
    // What came while the player was elsewhere is told as soon as they are back.
    tab.after('messages', look);
    document.addEventListener('visibilitychange', look);
  }, 6000);
  setInterval(look, 45_000);
  newsCame.after('messages', async (names) => {
    if (!names.has('mail')) return;
    // What is under way may be too early for it.
    await reading?.catch(() => {});
    await v5InboxPoll();
  });
}
