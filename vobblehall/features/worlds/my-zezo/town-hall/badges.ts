import { el } from '../../../../shared/elements.ts';

const ICONS = new Map([
  ['Town planner', '📐'],
  ['Little metropolis', '🌆'],
  ['Street genius', '🧠'],
  ['Zezo star', '🌟'],
]);

export function badgeRow(box: HTMLElement, badges: readonly string[]) {
  if (!badges.length) return;
  const row = el('ul', 'mcbadges');
  row.append(...badges.map((badge) => el('li', null, `${ICONS.get(badge) ?? '🏅'} ${badge}`)));
  box.append(row);
}
