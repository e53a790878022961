/**
 * Players who share a home may be one person, or a family that plays for one of them, or only neighbours at a large
 * network. So nobody loses anything by what others do there: to live with somebody costs nothing, and neither does a
 * present that somebody gets.
 *
 * - To share a home is to be on one network or device on several days, and on half of the days of each of both
 * - To help is to give a player something: a present, a bargain, a vote that counts, or rent as an invited friend
 *
 * What somebody does for a player at home brings that player nothing, and in a ranking they give way to whom they have
 * helped there.
 */
import { dayOf } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';
import { home } from '../economy/persons.ts';

/** For so many days the city knows who helped whom. */
const HELP_COUNTS = 30;

interface Pair {
  one: string;
  other: string;
}

/** Those pairs who share a home. */
async function sharing(call: Reading, pairs: Pair[]) {
  if (!pairs.length) return [];
  return call.all<Pair>`select one, other
    from unnest(${pairs.map(({ one }) => one)}::text[], ${pairs.map(({ other }) => other)}::text[]) pairs (one, other)
    where one <> other and (
      select count(distinct day) from whereabouts own join whereabouts theirs using (day, place)
      where own.player = one and theirs.player = other
    ) >= greatest(${home.days}::int,
      (select count(distinct day) from whereabouts where player = one) / 2.0,
      (select count(distinct day) from whereabouts where player = other) / 2.0)`;
}

/** Those of these players who share a home with somebody. */
export async function housematesAmong(call: Reading, { id }: Pick<Player, 'id'>, others: string[]) {
  const pairs = await sharing(
    call,
    [...new Set(others)].map((other) => ({ one: id, other })),
  );
  return new Set(pairs.map(({ other }) => other));
}

export async function areHousemates(call: Reading, one: Pick<Player, 'id'>, other: Pick<Player, 'id'>) {
  return (await housematesAmong(call, one, [other.id])).size > 0;
}

/** Leaves out what somebody does for a player at home. */
export async function withoutHousemates<T extends { helper: string; player: string }>(
  call: Reading,
  help: T[],
) {
  const own = await sharing(
    call,
    help.map(({ helper, player }) => ({ one: helper, other: player })),
  );
  const pairs = new Set(own.map(({ one, other }) => `${one} ${other}`));
  return help.filter(({ helper, player }) => !pairs.has(`${helper} ${player}`));
}

/** Leaves the first of those who share a home, where each person has one voice. */
export async function oneOfEachHome(call: Reading, players: string[]) {
  const pairs = players.flatMap((one, at) => players.slice(0, at).map((other) => ({ one, other })));
  const shared = await sharing(call, pairs);
  const first: string[] = [];
  for (const player of players)
    if (!shared.some(({ one, other }) => one === player && first.includes(other))) first.push(player);
  return first;
}

/** Tells who of these players gives way in a ranking, by who is ahead. */
export async function givingWay(call: Reading, players: string[]) {
  const ties = await sharing(
    call,
    await call.all<Pair>`select helper as one, player as other from helped
      where helper = any(${players}) and player = any(${players})`,
  );
  return (player: string, ahead: string[]) =>
    ties.some(({ one, other }) => one === player && ahead.includes(other));
}

/** Notes that somebody has helped another player. */
export async function noteHelp(call: Call, helper: Pick<Player, 'id'>, player: Pick<Player, 'id'>) {
  await call.all`insert into helped values (${helper.id}, ${player.id}, ${call.now})
    on conflict (helper, player) do update set at = excluded.at`;
}

/** Forgets where players were as soon as it doesn't count any more. */
export const forgottenWhereabouts = every(3600, async (call) => {
  const since = (days: number) => new Date(call.now.getTime() - days * DAY);
  await call.all`delete from whereabouts where day <= ${dayOf(since(home.of))}::date`;
  await call.all`delete from helped where at < ${since(HELP_COUNTS)}`;
});
