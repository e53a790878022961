/** Tells players what others have done that affects them, at once or when they return. */
import type { Notice } from '../../../records/players/notices.ts';
import { DAY } from '../../../records/time.ts';
import type { Call, Player, Reading } from '../../define.ts';

const NOTICE_RETENTION = 30 * DAY;
const MAX_SHOWN = 100;

interface NewNotice extends Pick<Notice, 'text' | 'screen'> {
  /** The subject, such as "trade 12". `withdrawNotices` withdraws notices by it. */
  about: string;
  world?: number;
  /** Blocked senders can't reach the player. Leave it out for news about the player's own things and coins. */
  sender?: string;
  /** The time of a future event. */
  at?: Date;
  /** The time at which the notice expires. */
  until?: Date;
}

/** Sends the notice to each player once. */
export function inform(call: Call, players: string[], news: NewNotice) {
  return informEach(
    call,
    [...new Set(players)].map((player) => ({ player, ...news })),
  );
}

/** AI players and guests can't read notices. */
export async function informEach(call: Call, news: (NewNotice & { player: string })[]) {
  const notices = news.map((notice) => ({ at: call.now, ...notice }));
  await call.all`insert into notices (player, at, about, text, screen, world, sender, until)
    select player, at, about, text, screen, world, sender, until
    from json_populate_recordset(null::notices, ${JSON.stringify(notices)}) join players on players.id = player
    where account is not null and not is_bot`;
  await call.all`delete from notices
    where player = any(${news.map(({ player }) => player)}) and at < ${new Date(call.now.getTime() - NOTICE_RETENTION)}`;
}

/** Delivered notices, the latest first. */
export function noticesOf(call: Reading, { id }: Player) {
  return call.all<Notice>`select id, at, text, screen, world from notices
    where player = ${id} and told and not exists (select from blocks where player = ${id} and blocked = sender)
    order by at desc, id desc limit ${MAX_SHOWN}`;
}

/** The ids of notices that are over or have expired. */
export async function endedNotices(call: Reading, { id }: Player) {
  const settled = await call.all<{ id: number }>`select id from notices
    where player = ${id} and (is_over or until <= ${call.now}) order by id desc limit ${MAX_SHOWN}`;
  return settled.map((notice) => notice.id);
}

/** Returns undelivered notices, and marks them as delivered. */
export async function newNotices(call: Call, { id }: Player) {
  const news = await call.all<Notice>`select id, at, text, screen, world from notices
    where player = ${id} and not told and at <= ${call.now} and coalesce(until > ${call.now}, true)
      and not exists (select from blocks where player = ${id} and blocked = sender)
    order by at desc, id desc`;
  if (news.length)
    await call.all`update notices set told = true where player = ${id} and not told and at <= ${call.now}`;
  return news;
}
