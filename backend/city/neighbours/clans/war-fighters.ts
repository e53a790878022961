/** AI players fight in the clan wars to keep players company. They win no coins. */
import { warRules } from '../../../../records/clans/wars.ts';
import { DAY, HOUR } from '../../../../records/time.ts';
import { dateOf, startOfDate } from '../../../../records/week.ts';
import { aiClanRules } from '../../../content/clans/ai-clans.ts';
import { clanLife } from '../../../content/neighbours/manners.ts';
import { tryInSavepoint } from '../../../database/batches.ts';
import { type Call, every, type Player } from '../../../define.ts';
import { attackTimes } from '../../clans/attacks.ts';
import { attackDistrict, isNear, openDistricts, warsBetween } from '../../clans/districts.ts';
import { type Dice, diceOf, pick } from '../../founding/dice.ts';
import { weekBegan } from '../../hall/week.ts';

/** The chance that an AI clan attacks near its own districts. */
const STAY_CHANCE = 0.7;

/** `made` counts today's attacks. */
type Fighter = Player & { clan: number; made: number };

/** AI traders attack at their own times of the day. */
async function aiClans(call: Call, fighters: Fighter[], dice: Dice) {
  const day = call.now.getTime() / DAY;
  for (const fighter of fighters.filter(({ is_bot }) => is_bot)) {
    const times = attackTimes(fighter.id, Math.floor(day), warRules.attacksADay, aiClanRules.attacksUsed);
    if (fighter.made >= times.filter((at) => at <= day % 1).length) continue;
    const { map } = await warsBetween(call, weekBegan(call.now), call.now);
    const open = openDistricts(fighter.clan, map);
    const near = open.filter((district) => isNear(district, fighter.clan, map));
    const { id, held } = pick(near.length && dice() < STAY_CHANCE ? near : open, dice);
    await attackDistrict(call, fighter, id, held?.id === fighter.clan);
  }
}

/** AI players join in where a player of their clan has just attacked. They share a daily limit. */
async function besidePlayers(call: Call, fighters: Fighter[], midnight: Date) {
  const calls = await call.all<{ clan: number; place: number; holds: boolean; made: number }>`
    select distinct on (clan_attacks.clan) clan_attacks.clan, place,
      (select count(*)::int from clan_attacks beside join players on players.id = player
        where fight = 'wars' and at >= ${midnight} and beside.clan = clan_attacks.clan and is_neighbour) as made,
      exists(select from war_districts where district = place and clan = clan_attacks.clan) as holds
    from clan_attacks join players on players.id = player
    where fight = 'wars' and account is not null and players.clan = clan_attacks.clan
      and at > ${new Date(call.now.getTime() - HOUR)} and at >= ${weekBegan(call.now)}
    order by clan_attacks.clan, at desc`;
  for (const { clan, place, holds, made } of calls) {
    const clanmates = fighters.filter((fighter) => !fighter.is_bot && fighter.clan === clan);
    if (made >= clanmates.length * warRules.attacksADay * clanLife.attacksUsed) continue;
    const next = clanmates.find((mate) => mate.made < warRules.attacksADay);
    if (next) await attackDistrict(call, next, place, holds);
  }
}

export const clanFighters = every(4 * 60, async (call) => {
  const midnight = startOfDate(dateOf(call.now));
  const fighters = await call.all<Fighter>`select players.*, (
      select count(*)::int from clan_attacks where player = players.id and fight = 'wars' and at >= ${midnight}
    ) as made
    from players where clan is not null and is_neighbour order by made, id`;
  await tryInSavepoint(call, 'let AI traders fight', () => aiClans(call, fighters, diceOf(call)));
  await besidePlayers(call, fighters, midnight);
});
