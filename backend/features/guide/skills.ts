import { MAX_SKILL_LEVEL, type SkillSheet } from '../../../records/guide/skills.ts';
import { canBeReached } from '../../city/earning/aims.ts';
import { skillsOf } from '../../city/earning/skills.ts';
import type { Action } from '../../content/events.ts';
import { experienceFor, type Skill } from '../../content/goals/skills.ts';
import { type Player, type Reading, reads, text } from '../../define.ts';

const list = new Intl.ListFormat('en-GB');

/** Describes in a sentence what trains a skill. */
function howTo(call: Reading, ways: Skill['how']) {
  const possible = Object.entries(ways).filter(([event]) =>
    canBeReached(call, { event: event as Action, goal: 1 }),
  );
  const text = list.format(possible.map(([, words]) => words));
  return text && `${text.charAt(0).toUpperCase()}${text.slice(1)}.`;
}

/** The skills of a player, by default the caller. Guests have none. */
export const empire_skills = reads({ p_handle: text }, async (call, { p_handle }): Promise<SkillSheet> => {
  const player = p_handle
    ? await call.one<Player>`select * from players where handle_key = ${p_handle.toLowerCase()}`
    : await call.signedInPlayer();
  const skills = player ? await skillsOf(call, player) : [];
  const list = skills.flatMap(({ icon, name, level, xp, how }) => {
    const text = howTo(call, how);
    const next = level < MAX_SKILL_LEVEL ? experienceFor(level + 1) : null;
    return text ? { icon, name, level, xp, from: experienceFor(level), next, how: text } : [];
  });
  return {
    list,
    total: list.reduce((sum, { level }) => sum + level, 0),
    max: list.length * MAX_SKILL_LEVEL,
  };
});
