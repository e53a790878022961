import { KORLB } from '../../../core/badges/badges.ts';
import { el } from '../../../shared/elements.ts';
import { BADGES } from './badges.ts';
import type { TraderProfile } from './reading.ts';

export function badgeWall({ badges: earned, account }: TraderProfile) {
  const panel = el('section', 'cbox');
  const title = el('h3', null, 'Badges ');
  title.append(el('small', null, `${earned.size} of ${BADGES.size} unlocked`));
  const wall = el('ul', 'pwall');
  for (const [code, { name, rule, onX }] of BADGES) {
    const isEarned = earned.has(code);
    const badge = el('li', isEarned ? null : 'locked');
    const picture = el('span');
    picture.innerHTML = KORLB.badge(code, 58, !isEarned);
    badge.append(picture, el('b', null, name), el('small', null, rule));
    if (onX && !isEarned && !account?.on_x) badge.append(el('small', 'gold', 'Sign in with X'));
    wall.append(badge);
  }
  panel.append(title, wall);
  return panel;
}
