/** Players learn what has happened to them through others: at once, or as soon as they come back. */
import type { Notice } from '../../../records/players/notices.ts';
import { DAY } from '../../../records/time.ts';
import type { Call, Player, Reading } from '../../define.ts';

const KEPT = 30 * DAY;
const SHOWN = 100;

interface News extends Pick<Notice, 'text' | 'screen'> {
  /** What it belongs to, such as "trade 12". */
  about: string;
  world?: number;
  /**
   * Who reaches the player with it, and doesn't once they are blocked. What has become of a player's own things and coins
   * has none: everybody hears of that.
   */
  sender?: string;
  /** When it happens, for what is known before. */
  at?: Date;
  /** From then on it isn't worth telling. */
  until?: Date;
}

/** Tells players something, each of them once. */
export function inform(call: Call, players: string[], news: News) {
  return informEach(
    call,
    [...new Set(players)].map((player) => ({ player, ...news })),
  );
}

/** Tells each player something else. Neighbours and guests have nobody who would read it. */
export async function informEach(call: Call, news: (News & { player: string })[]) {
  const notices = news.map((one) => ({ at: call.now, ...one }));
  await call.all`insert into notices (player, at, about, text, screen, world, sender, until)
    select player, at, about, text, screen, world, sender, until
    from json_populate_recordset(null::notices, ${JSON.stringify(notices)}) join players on players.id = player
    where account is not null and not is_bot`;
  await call.all`delete from notices
    where player = any(${news.map(({ player }) => player)}) and at < ${new Date(call.now.getTime() - KEPT)}`;
}

/** What a player has been told, the latest first. */
export function noticesOf(call: Reading, { id }: Player) {
  return call.all<Notice>`select id, at, text, screen, world from notices
    where player = ${id} and told and not exists (select from blocks where player = ${id} and blocked = sender)
    order by at desc, id desc limit ${SHOWN}`;
}

/** The latest of what a player was told and has gone on since, or run out. */
export async function settledNotices(call: Reading, { id }: Player) {
  const settled = await call.all<{ id: number }>`select id from notices
    where player = ${id} and (is_over or until <= ${call.now}) order by id desc limit ${SHOWN}`;
  return settled.map((notice) => notice.id);
}

/** All that a player is told now, for the first and only time. */
export async function newNotices(call: Call, { id }: Player) {
  const news = await call.all<Notice>`select id, at, text, screen, world from notices
    where player = ${id} and not told and at <= ${call.now} and coalesce(until > ${call.now}, true)
      and not exists (select from blocks where player = ${id} and blocked = sender)
    order by at desc, id desc`;
  if (news.length)
    await call.all`update notices set told = true where player = ${id} and not told and at <= ${call.now}`;
  return news;
}
