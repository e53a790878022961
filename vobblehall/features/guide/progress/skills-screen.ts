import { MAX_SKILL_LEVEL, type Skill, type SkillSheet } from '../../../../records/guide/skills.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { barOf, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { showSignInPrompt } from '../../land/join.ts';

const SK = cachedAnswer('skills', () => rpc('empire_skills', { p_handle: '' }), {
  fresh: 30_000,
  withCity: true,
});

export function screen(body: HTMLElement) {
  v3Head(body, '📊 Skills', `Seven skills, level 1 to ${MAX_SKILL_LEVEL}. You train them by playing.`);
  if (!verified()) return showSignInPrompt(body);
  SK.show(body, (skills) => show(body, skills), 'Loading your skills…');
}

function show(body: HTMLElement, { list, total, max }: SkillSheet) {
  const sum = el('div', 'ckv big');
  sum.append(el('span', null, 'Total level'), el('b', null, `${total} / ${max}`));
  v3Box(body, null, 'rich').append(sum);
  const rows = el('ul', 'caims cbox');
  rows.append(...list.map(rowOf));
  body.append(rows);
  const goals = () => {
    globalThis.__goalTab = 'skill';
    showScreen('goals');
  };
  v3Btn(body, '🏆 Skill challenges', goals, 'ghost');
}

function rowOf({ icon, name, level, xp, from, next, how }: Skill) {
  const row = el('li');
  const text = el('div');
  const title = el('b', null, name);
  title.append(el('em', null, `${level} / ${MAX_SKILL_LEVEL}`));
  const left = next === null ? 'Max level' : `${pts(Math.max(0, next - xp))} XP to level ${level + 1}`;
  text.append(
    title,
    next === null ? barOf(1, 1) : barOf(xp - from, Math.max(1, next - from)),
    el('small', null, `${pts(xp)} XP · ${left}`),
    el('p', null, how),
  );
  row.append(el('i', null, icon), text);
  return row;
}
