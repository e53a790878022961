/**
 * Players who may be one person, or a family that plays for one of them. Whoever makes up a device's name makes up as
 * many as they like, so it can join accounts, but never tells them apart: networks do.
 *
 * To share a network costs nobody anything, as thousands of strangers have the address of their phone company, and
 * friends help each other from anywhere. Only both together count:
 * - what somebody does for a player on the same network brings that player nothing
 * - those who have given each other something there are a household, which takes one place in a contest
 */
import { dayOf } from '../../../records/day.ts';
import { DAY } from '../../../records/time.ts';
import { type Call, every, type Player, type Reading } from '../../define.ts';

/** For so many days the city knows where players were, and who helped whom. */
const KEPT = { networks: 14, help: 30 };

interface Pair {
  one: string;
  other: string;
}

/**
 * Those pairs who play on one device, or were on one network on at least half of the days of whoever played less. Phones
 * get another address all the time, so strangers seldom meet twice.
 */
async function sharing(call: Reading, pairs: Pair[]) {
  if (!pairs.length) return [];
  return call.all<Pair>`select one, other
    from unnest(${pairs.map(({ one }) => one)}::text[], ${pairs.map(({ other }) => other)}::text[]) pairs (one, other)
    where one <> other and (
      exists (select from devices own join devices theirs using (device)
        where own.player = one and theirs.player = other)
      or exists (select from networks own join networks theirs using (day, network)
        where own.player = one and theirs.player = other
        having count(*) > 0 and 2 * count(distinct day) >= least(
          (select count(distinct day) from networks where player = one),
          (select count(distinct day) from networks where player = other))))`;
}

/** Those of these players who share a device or a network with somebody. */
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

/** Leaves out who shares a device or a network with the player whom they help. */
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

/** Names one of each household, by whom all its members are known. Two may only have helped the same third one. */
export async function householdsOf(call: Reading, players: string[]) {
  const helped = await call.all<Pair>`select helper as one, player as other from helped
      where helper = any(${players}) or player = any(${players})
    union select inviter, player from invited_players where inviter = any(${players}) or player = any(${players})`;
  const heads = new Map<string, string>();
  const headOf = (player: string): string => {
    const head = heads.get(player);
    return head ? headOf(head) : player;
  };
  for (const { one, other } of await sharing(call, helped)) {
    const [head, joining] = [headOf(one), headOf(other)];
    if (head !== joining) heads.set(joining, head);
  }
  return headOf;
}

/** Leaves the first of each household in a ranking. */
export async function onePerHousehold(call: Reading, ranking: string[]) {
  const headOf = await householdsOf(call, ranking);
  const heads = ranking.map(headOf);
  return ranking.filter((_, place) => heads.indexOf(heads[place] ?? '') === place);
}

/** Notes that somebody got something from another player. */
export async function noteHelp(call: Call, helper: Player, player: Player) {
  await call.all`insert into helped values (${helper.id}, ${player.id}, ${call.now})
    on conflict (helper, player) do update set at = excluded.at`;
}

/** Forgets where players were as soon as it doesn't count any more. */
export const forgottenNetworks = every(3600, async (call) => {
  const since = (days: number) => new Date(call.now.getTime() - days * DAY);
  await call.all`delete from networks where day < ${dayOf(since(KEPT.networks))}::date`;
  await call.all`delete from helped where at < ${since(KEPT.help)}`;
});
