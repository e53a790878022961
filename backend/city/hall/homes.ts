/**
 * Players who share a home may be one person with several accounts, or just neighbours on a large network.
 * - Players share a home if they were on one network or device on several days, and on half the days of the one who
 *   plays less.
 * - Help is anything given to a player whom the helper has chosen. Offers to everyone and repaid loans don't count.
 * Help at home brings the other player nothing. In a ranking, a player who has given someone at home more than an
 * occasional gift can't win behind them. Living together and receiving gifts cost nothing.
 */
import { dayOf } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';
import { type DaysHere, help, home, isOneHome, mayBeOneHome } from '../economy/persons.ts';

interface Pair {
  one: string;
  other: string;
}

async function pairsAtHome(call: Reading, pairs: Pair[], isHome = isOneHome) {
  if (!pairs.length) return [];
  const stays = await call.all<{ pair: Pair; days: DaysHere }>`select
      json_build_object('one', one, 'other', other) as pair,
      json_build_object(
        'one', (select count(distinct day) from whereabouts where player = one),
        'other', (select count(distinct day) from whereabouts where player = other),
        'together', (select count(distinct day) from whereabouts own join whereabouts theirs using (day, place)
          where own.player = one and theirs.player = other)
      ) as days
    from unnest(${pairs.map(({ one }) => one)}::text[], ${pairs.map(({ other }) => other)}::text[]) pairs (one, other)
    where one <> other`;
  return stays.filter(({ days }) => isHome(days)).map(({ pair }) => pair);
}

export async function housematesAmong(
  call: Reading,
  { id }: Pick<Player, 'id'>,
  others: string[],
  isHome = isOneHome,
) {
  const pairs = await pairsAtHome(
    call,
    [...new Set(others)].map((other) => ({ one: id, other })),
    isHome,
  );
  return new Set(pairs.map(({ other }) => other));
}

export async function areHousemates(
  call: Reading,
  one: Pick<Player, 'id'>,
  other: Pick<Player, 'id'>,
  isHome = isOneHome,
) {
  return (await housematesAmong(call, one, [other.id], isHome)).size > 0;
}

export async function withoutHousemates<T extends { helper: string; player: string }>(
  call: Reading,
  help: T[],
) {
  const own = await pairsAtHome(
    call,
    help.map(({ helper, player }) => ({ one: helper, other: player })),
    mayBeOneHome,
  );
  const pairs = new Set(own.map(({ one, other }) => `${one} ${other}`));
  return help.filter(({ helper, player }) => !pairs.has(`${helper} ${player}`));
}

/** Each home has one vote. */
export async function oneOfEachHome(call: Reading, players: string[]) {
  const pairs = players.flatMap((one, at) => players.slice(0, at).map((other) => ({ one, other })));
  const shared = await pairsAtHome(call, pairs);
  const first: string[] = [];
  for (const player of players)
    if (!shared.some(({ one, other }) => one === player && first.includes(other))) first.push(player);
  return first;
}

/** Returns a function that tells whether a player can't win behind those ahead. */
export async function cantWinBehind(call: Reading, players: string[]) {
  const ties = await pairsAtHome(
    call,
    await call.all<Pair>`select helper as one, player as other from given
      where helper = any(${players}) and player = any(${players})
        and at <= ${call.now} and at >= ${daysAgo(call, help.withinDays)}
      group by helper, player having sum(usual_days) >= ${help.usualDays}`,
  );
  return (player: string, ahead: string[]) =>
    ties.some(({ one, other }) => one === player && ahead.includes(other));
}

interface Help {
  helper: string;
  player: string;
  /** The value in usual days of the helper's income. */
  usual_days: number;
  at: Date;
  loan?: number;
}

export function saveHelp(call: Call, help: Help) {
  return call.insert('given', [help]);
}

/** A loan that is paid back doesn't count as help. */
export function deleteHelp(call: Call, loan: number) {
  return call.all`delete from given where loan = ${loan}`;
}

function daysAgo({ now }: Reading, days: number) {
  return new Date(now.getTime() - days * DAY);
}

/** Deletes networks and devices as soon as they no longer count. */
export const forgottenWhereabouts = every(3600, async (call) => {
  await call.all`delete from whereabouts where day <= ${dayOf(daysAgo(call, home.withinDays))}::date`;
  await call.all`delete from given where at < ${daysAgo(call, help.withinDays)}`;
});
