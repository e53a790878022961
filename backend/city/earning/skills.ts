import { MAX_SKILL_LEVEL } from '../../../records/guide/skills.ts';
import { EXPERIENCE_A_DAY, experienceFor, skills } from '../../content/goals/skills.ts';
import { measure, type Player, type Reading } from '../../define.ts';

const training = JSON.stringify(
  skills.flatMap(({ code, trained }) =>
    Object.entries(trained).map(([event, points]) => ({ skill: code, event, points })),
  ),
);

function levelAt(experience: number) {
  let level = 1;
  while (level < MAX_SKILL_LEVEL && experience >= experienceFor(level + 1)) level++;
  return level;
}

export async function skillsOf(call: Reading, me: Player) {
  const trained = await call.all<{ skill: string; xp: number }>`select skill, sum(xp)::bigint as xp from (
      select skill, least(${EXPERIENCE_A_DAY}::bigint, sum(amount * points)) as xp
      from doings join json_to_recordset(${training}) as training (skill text, event text, points int) using (event)
      where player = ${me.id} group by skill, day
    ) days group by skill`;
  return skills.map((skill) => {
    const xp = trained.find((each) => each.skill === skill.code)?.xp ?? 0;
    return { ...skill, xp, level: levelAt(xp) };
  });
}

export const skillLevels = measure({
  stateEvents: [
    ...(['businessSkill', 'buildingSkill', 'tradingSkill', 'socialSkill'] as const),
    ...(['showmanSkill', 'outdoorsSkill', 'loyaltySkill'] as const),
  ],
  async readProgress(call, me) {
    return Object.fromEntries((await skillsOf(call, me)).map(({ code, level }) => [`${code}Skill`, level]));
  },
});
