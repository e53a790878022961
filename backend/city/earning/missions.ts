/** Which three missions a player has on a day. */
import { dayOf } from '../../../records/day.ts';
import { type Mission, missionGroups } from '../../content/goals/daily-missions.ts';
import type { Call, Player } from '../../define.ts';
import { shuffled } from '../founding/dice.ts';
import { canBeReached } from './aims.ts';
import { possibleFor } from './mission-conditions.ts';

const all = Object.values(missionGroups).flat();

/** Those that were given already stay as they are until midnight, whatever has changed since. */
export async function missionsOf(call: Call, me: Player) {
  const today = dayOf(call.now);
  const given = await call.all<{
    codes: string[];
    today: boolean;
  }>`select codes, day = ${today}::date as today
    from missions where player = ${me.id} order by day desc limit 20`;
  const [latest] = given;
  const codes = latest?.today ? latest.codes : await choose();
  return codes.flatMap((code) => all.filter((mission) => mission.code === code));

  async function choose() {
    const possible = await possibleFor(call, me);
    const isOpen = (mission: Mission) =>
      canBeReached(call, mission) && (!mission.needs || possible[mission.needs]);
    const chosen = chooseMissions(
      isOpen,
      given.map((day) => day.codes),
    );
    await call.all`insert into missions values (${me.id}, ${today}, ${chosen}) on conflict do nothing`;
    return chosen;
  }
}

/** One of each group, and what comes again is what was given longest ago; `given` begins with the last day. */
function chooseMissions(isOpen: (mission: Mission) => boolean, given: string[][]) {
  const [lastTime = []] = given;
  const daysAgo = ({ code }: Mission) => {
    const day = given.findIndex((codes) => codes.includes(code));
    return day < 0 ? given.length : day;
  };
  const [routine, growth, fun] = [missionGroups.routine, missionGroups.growth, missionGroups.fun].map(
    (group) =>
      shuffled(group, Math.random)
        .filter((mission) => isOpen(mission) && !lastTime.includes(mission.code))
        .sort((one, other) => daysAgo(other) - daysAgo(one)),
  ) as [Mission[], Mission[], Mission[]];
  return [routine[0], growth[0] ?? fun[1], fun[0]].flatMap((mission) => mission?.code ?? []);
}
