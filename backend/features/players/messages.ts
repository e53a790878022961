/** Private messages between two players. */

import { dayOf } from '../../../records/day.ts';
import { type Inbox, MAX_LENGTHS, type Thread } from '../../../records/players/profiles.ts';
import { SMALL_EMPIRE_RENT } from '../../../records/rent.ts';
import { percent } from '../../../records/text.ts';
import { DAY } from '../../../records/time.ts';
import { firstWeekEnds } from '../../city/coins/starter-boost.ts';
import { answer } from '../../city/neighbours/out-and-about/answers.ts';
import { block, contactNamed, hasBlocked, playerNamed, unblock } from '../../city/players/contacts.ts';
import { endedNotices, inform, newNotices } from '../../city/players/notices.ts';
import { bool, type Call, need, type Player, proc, type Reading, reads, text } from '../../define.ts';
import { hasLink, tidy, withoutLinksTo } from './chat/manners.ts';
import { needBelowRateLimit } from './chat/rate-limit.ts';
import { giftsTo } from './gifts.ts';

/** Messages that strangers can send before they get an answer. */
const MAX_FROM_STRANGERS = 3;
/** The same for players who know each other. */
const MAX_FROM_FRIENDS = 30;
const MAX_MESSAGES = 200;

async function waitsForReply(call: Reading, me: Player, other: Player) {
  const written = await call.one<{ sent: number; isKnown: boolean }>`with answer as (
      select max(at) as at from messages where sender = ${other.id} and receiver = ${me.id} and at <= ${call.now}
    ) select
      (select count(*) from messages where sender = ${me.id} and receiver = ${other.id}
        and at > coalesce(answer.at, '-infinity')) as sent,
      answer.at is not null
        or exists (select from follows where player = ${me.id} and followed = ${other.id} and accepted_at <= ${call.now})
        as "isKnown"
    from answer`;
  return written && written.sent >= (written.isKnown ? MAX_FROM_FRIENDS : MAX_FROM_STRANGERS);
}

export const empire_send_msg = proc(
  { p_handle: text, p_body: text },
  async (call, { p_handle, p_body }, { siteAddress }) => {
    const me = await call.me();
    const body = tidy(p_body);
    need(body && body.length <= MAX_LENGTHS.message, 'bad_msg');
    need(!hasLink(withoutLinksTo(siteAddress, body)), 'no_links');
    const other = await contactNamed(call, me, p_handle);
    need(!(await waitsForReply(call, me, other)), 'wait_reply');
    const since = new Date(call.now.getTime() - 60_000);
    needBelowRateLimit(
      call.now,
      await call.all`select at from messages where sender = ${me.id} and at > ${since}`,
    );
    await call.all`insert into messages (sender, receiver, at, body)
    values (${me.id}, ${other.id}, ${call.now}, ${body})`;
    if (other.isNeighbour) await answer(call, other, me, body);
    return true;
  },
);

/** Returns the latest messages with a player, and marks them as read. Only writes if needed, as open pages poll it. */
export const empire_thread = proc({ p_handle: text }, async (call, { p_handle }): Promise<Thread> => {
  const me = await call.me();
  const other = await playerNamed(call, p_handle);
  const latest = await call.all<Thread['msgs'][number] & { seen: boolean }>`
    select id, body, at, sender = ${me.id} as mine, seen from messages
    where (sender, receiver) in ((${me.id}, ${other.id}), (${other.id}, ${me.id})) and at <= ${call.now}
    order by at desc, id desc limit ${MAX_MESSAGES}`;
  if (latest.some(({ mine, seen }) => !mine && !seen))
    await call.all`update messages set seen = true
      where sender = ${other.id} and receiver = ${me.id} and not seen and at <= ${call.now}`;
  const msgs = latest.reverse().map(({ seen, ...message }) => message);
  return { msgs, blocked: await hasBlocked(call, me, other) };
});

async function newGifts(call: Call, me: Player) {
  const gifts = await giftsTo(call, me, true);
  if (gifts.length) await call.all`update gifts set told = true where receiver = ${me.id} and not told`;
  return gifts;
}

/**
 * Players who have collected double rent learn on their first visit after that week why they earn less. Longer absences
 * have other reasons, too.
 */
async function notifyEndOfFirstWeek(call: Call, me: Player) {
  const end = firstWeekEnds(me).getTime();
  if (call.now.getTime() < end || call.now.getTime() > end + 20 * DAY) return;
  const about = 'first week';
  const isDue = await call.one`select 1 as due from plots join items on code = item and kind = 'biz'
    where owner = ${me.id} and exists (select from doings
        where player = ${me.id} and event = 'collectRent' and day <= ${dayOf(firstWeekEnds(me))}::date)
      and not exists (select from notices where player = ${me.id} and about = ${about}) limit 1`;
  const text = `📉 Your first week is over, and so is its double rent · the shops of a small empire keep +${percent(SMALL_EMPIRE_RENT - 1)}`;
  if (isDue) await inform(call, [me.id], { about, text, screen: 'earn' });
}

export const empire_inbox = proc({}, async (call): Promise<Inbox> => {
  const me = await call.me();
  await notifyEndOfFirstWeek(call, me);
  const requests = await call.all<Inbox['requests'][number]>`select handle as h, asked_at as at
    from follows join players on players.id = player
    where followed = ${me.id} and accepted_at is null and asked_at <= ${call.now} order by asked_at desc limit 100`;
  const convs = await call.all<Inbox['convs'][number]>`
    select handle as h, left(latest.body, 100) as preview, unread, latest.at
    from (
      -- Some of them only have an answer that is yet to come.
      select other from chats where player = ${me.id} order by at desc limit 200
    ) chats join players on players.id = other
      cross join lateral (
        select * from (
          (select * from messages where sender = ${me.id} and receiver = other and at <= ${call.now}
            order by at desc, id desc limit 1)
          union all
          (select * from messages where sender = other and receiver = ${me.id} and at <= ${call.now}
            order by at desc, id desc limit 1)
        ) sides order by at desc, id desc limit 1
      ) latest
      cross join lateral (
        select count(*) as unread from messages
        where sender = other and receiver = ${me.id} and not seen and at <= ${call.now}
      ) new
    order by at desc limit 100`;
  const unread = convs.reduce((sum, chat) => sum + chat.unread, 0);
  return {
    requests,
    convs,
    unread,
    gifts: await newGifts(call, me),
    notices: await newNotices(call, me),
    settled: await endedNotices(call, me),
  };
});

export const empire_block = proc({ p_handle: text, p_on: bool }, async (call, { p_handle, p_on }) => {
  const me = await call.me();
  const other = await playerNamed(call, p_handle);
  need(other.id !== me.id, 'no_player');
  await (p_on ? block : unblock)(call, me, other);
  return true;
});

export const empire_blocked = reads({}, async (call) => {
  const me = await call.me();
  const all = await call.all<{
    handle: string;
  }>`select handle from blocks join players on players.id = blocked
    where blocks.player = ${me.id} order by at desc`;
  return all.map(({ handle }) => handle);
});

/** The chat calls it by this name. */
export const empire_block_set = empire_block;
