import type { Gift, Inbox } from '../../../../records/players/profiles.ts';
import { once } from '../../../core/backend.ts';
import { zezoT } from '../../../core/language/language.ts';
import { versionsOf, viewsChanged } from '../../../core/news/news.ts';
import { zezoNotify } from '../../../core/notices.ts';
import { curTab, tab } from '../../../core/page/tabs.ts';
import { onWho, verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { openInCity } from '../../../panel/in-the-city.ts';
import { openScreen } from '../../../panel/screens.ts';
import { pts } from '../../../shared/format.ts';
import { settings } from '../../../shared/settings.ts';
import { whenUndisturbed } from '../../../shared/uninvited.ts';
import { openActivity, storeNotices, withdrawNotices } from '../notices.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The last answer. */
    inbox?: Inbox;
  }
}

/** Versions of the mail at the last request, and at the last notification. */
let requestedVersion: string | undefined;
let notifiedVersion: string | undefined;
/** The last answer that the player was notified of. */
let announced: Inbox | undefined;

/** Runs when there are other messages or requests than before. */
export const inboxChanged = slot(() => {});

let reading: Promise<Inbox> | undefined;

/** Concurrent calls share a request, so that the player is notified once. */
export function readInbox() {
  reading ??= read().finally(() => {
    reading = undefined;
  });
  return reading;
}

/** The server sends gifts and notices only once. After a lost answer, `once` requests the same one again. */
async function read() {
  const version = versionsOf('mail');
  const inbox = await once('empire_inbox');
  requestedVersion = version;
  const oneTime = { gifts: [], notices: [] };
  const isNew = JSON.stringify({ ...inbox, ...oneTime }) !== JSON.stringify({ ...ZEZO.inbox, ...oneTime });
  ZEZO.inbox = inbox;
  if (inbox.gifts.length) {
    const action = { text: 'See it', press: openActivity };
    whenUndisturbed(() => zezoNotify('nMsg', wordsFor(inbox.gifts), 0, action));
    void zezoLoad(true);
  }
  // Older servers don't send it.
  withdrawNotices(inbox.settled ?? []);
  if (inbox.notices.length) {
    storeNotices(inbox.notices);
    void zezoLoad(true);
  }
  if (isNew) inboxChanged();
  return inbox;
}

function wordsFor(gifts: Gift[]) {
  const [{ from, note }, ...more] = gifts as [Gift, ...Gift[]];
  const coins = pts(gifts.reduce((sum, gift) => sum + gift.coins, 0));
  if (more.length) return `🎁 ${zezoT(`${gifts.length} gifts brought you ${coins} coins`)}`;
  const message = zezoT(`${from} gave you ${coins} coins`);
  return `🎁 ${message}${note ? `: “${note}”` : ''}`;
}

/** Notifies the player of new messages and requests. */
export async function v5InboxPoll() {
  if (!verified() || curTab !== 'zezo' || (document.hidden && !settings().nSys)) return;
  const before = ZEZO.inbox;
  const version = versionsOf('mail');
  if (version && version === notifiedVersion) return;
  const now = await readInbox().catch(() => undefined);
  if (now) notifiedVersion = requestedVersion;
  if (!before || !now || now === announced) return;
  announced = now;
  if (latest(now.requests) > latest(before.requests))
    zezoNotify('nMsg', `📨 ${zezoT('New follow request: open Messages')}`, 0, toMessages);
  else if (
    latest(now.convs.filter(({ h, unread }) => unread && h !== openChatPartner())) > latest(before.convs)
  )
    zezoNotify('nMsg', `💬 ${zezoT('New message: open Messages')}`, 0, toMessages);
}

const toMessages = { text: 'See it', press: () => openInCity('social') };

/** Returns the player whose messages are open, as new ones appear there anyway. */
function openChatPartner() {
  return openScreen() === 'chat' && !document.hidden ? ZEZO.chatWith : undefined;
}

function latest(list: { at: string }[]) {
  return Math.max(0, ...list.map(({ at }) => Date.parse(at)));
}

export function install() {
  onWho.after('inbox', () => {
    delete ZEZO.inbox;
  });
  const poll = () => void v5InboxPoll();
  // Leaves the start to more urgent requests.
  setTimeout(() => {
    poll();
    // Notifies the player as soon as they are back.
    tab.after('messages', poll);
    document.addEventListener('visibilitychange', poll);
  }, 6000);
  setInterval(poll, 45_000);
  viewsChanged.after('messages', async (names) => {
    if (!names.has('mail')) return;
    // A running request may have been too early for the news.
    await reading?.catch(() => {});
    await v5InboxPoll();
  });
}
