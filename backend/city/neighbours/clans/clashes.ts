import { clashRules } from '../../../../records/clans/clash.ts';
import { DAY, HOUR } from '../../../../records/time.ts';
import { aiClanRules } from '../../../content/clans/ai-clans.ts';
import { clanLife } from '../../../content/neighbours/manners.ts';
import type { Call, Player } from '../../../define.ts';
import { attack, attackTimes } from '../../clans/attacks.ts';
import { beginClash, clashOf } from '../../clans/clash/clashes.ts';
import { readyClans } from '../../clans/clash/readiness.ts';
import { fightersMissing, fillClan, fillWithNeighbours } from './clan-life.ts';

/** Clans without players accept every challenge. */
export async function takeChallenges(call: Call) {
  const challenges = await call.all<{ clan: number; other: number }>`select * from clash_challenges
    where at <= ${new Date(call.now.getTime() - aiClanRules.hoursToAccept * HOUR)}
      and not exists(select from players where clan = other and account is not null) order by id`;
  for (const challenge of challenges) {
    const { clan, other } = challenge;
    const isReady = (await readyClans(call)).some(({ id }) => id === other);
    if (!isReady || (await clashOf(call, clan)) || (await fightersMissing(call, clan))) continue;
    await fillClan(call, clan, other);
    await beginClash(call, challenge);
  }
}

type Fighter = Player & { clash: number; began_at: Date; ends_at: Date; made: number };

/** AI players who have made room for a player still fight until the clash ends. */
export async function fightForClans(call: Call) {
  const fighters = await call.all<Fighter>`select players.*, clash_fighters.clan, clash, began_at, ends_at, (
      select count(*)::int from clan_attacks where player = players.id and fight = 'clash' and place = clash
    ) as made
    from clash_fighters join clashes on clashes.id = clash join players on players.id = player
    where not is_over and is_neighbour order by players.id`;
  for (const fighter of fighters) {
    const due = timesOf(fighter).filter((at) => at <= call.now.getTime()).length;
    const target = { fight: 'clash', place: fighter.clash } as const;
    for (let attacks = fighter.made; attacks < due; attacks++)
      await attack(call, fighter, target, clashRules);
  }
}

function timesOf({ id, is_bot, clash, began_at, ends_at }: Fighter) {
  const used = is_bot ? aiClanRules.attacksUsed : clanLife.attacksUsed;
  const days = Math.ceil((ends_at.getTime() - began_at.getTime()) / DAY);
  return Array.from({ length: days }, (_, day) =>
    attackTimes(id, clash * days + day, clashRules.per_day, used).map(
      (part) => began_at.getTime() + (day + part) * DAY,
    ),
  ).flat();
}

/** Clans without players always accept a challenge, so one of them has to be free. */
export async function findOpponents(call: Call) {
  const ready = await readyClans(call);
  if (!ready.length || ready.some(({ is_bot: hasNoPlayers }) => hasNoPlayers)) return;
  const clan = await call.one<{ id: number }>`select clans.id from clans join players on clan = clans.id
    where not clans.is_bot group by clans.id
    having count(account) = 0 and count(*) < ${clashRules.need} order by count(*) desc, clans.id limit 1`;
  if (clan) await fillWithNeighbours(call, clan.id, clashRules.need);
}
