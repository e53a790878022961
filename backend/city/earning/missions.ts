import { dayOf } from '../../../records/day.ts';
import { type Mission, missionGroups } from '../../content/goals/daily-missions.ts';
import type { Call, Player, Reading } from '../../define.ts';
import { shuffled } from '../founding/dice.ts';
import { canBeReached } from './aims.ts';
import { possibleFor } from './mission-conditions.ts';

const all = Object.values(missionGroups).flat();

function named(codes: string[]) {
  return codes.flatMap((code) => all.filter((mission) => mission.code === code));
}

interface PastMissions {
  codes: string[];
  today?: boolean;
}

function givenTo(call: Reading, me: Player) {
  return call.all<PastMissions>`select codes, day = ${dayOf(call.now)}::date as today
    from missions where player = ${me.id} order by day desc limit 20`;
}

/** Today's missions; none until the player has opened them. */
export async function knownMissions(call: Reading, me: Player) {
  const [latest] = await givenTo(call, me);
  return latest?.today ? named(latest.codes) : [];
}

/** Missions stay the same until midnight. */
export async function missionsOf(call: Call, me: Player) {
  const today = dayOf(call.now);
  const earlier = await givenTo(call, me);
  const [latest] = earlier;
  return named(latest?.today ? latest.codes : await choose());

  async function choose() {
    const possible = await possibleFor(call, me);
    const isOpen = (mission: Mission) =>
      canBeReached(call, mission) && (!mission.needs || possible[mission.needs]);
    const chosen = chooseMissions(
      isOpen,
      earlier.map((day) => day.codes),
    );
    // Two pages may ask at once. Both get the first choice that was stored.
    const written = await call.one<PastMissions>`insert into missions values (${me.id}, ${today}, ${chosen})
      on conflict (player, day) do update set codes = missions.codes returning codes`;
    return written?.codes ?? chosen;
  }
}

/** Picks one of each group, preferring those from longest ago. `earlier` begins with the last day. */
function chooseMissions(isOpen: (mission: Mission) => boolean, earlier: string[][]) {
  const [lastTime = []] = earlier;
  const daysAgo = ({ code }: Mission) => {
    const day = earlier.findIndex((codes) => codes.includes(code));
    return day < 0 ? earlier.length : day;
  };
  const [routine, growth, fun] = [missionGroups.routine, missionGroups.growth, missionGroups.fun].map(
    (group) =>
      shuffled(group, Math.random)
        .filter((mission) => isOpen(mission) && !lastTime.includes(mission.code))
        .sort((one, other) => daysAgo(other) - daysAgo(one)),
  ) as [Mission[], Mission[], Mission[]];
  return [routine[0], growth[0] ?? fun[1], fun[0]].flatMap((mission) => mission?.code ?? []);
}
