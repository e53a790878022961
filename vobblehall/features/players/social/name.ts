import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { markResident } from '../../../core/residents.ts';
import { el } from '../../../shared/elements.ts';

/** A player's name as they want it seen: a badge, the name in its colour, a crown for VIPs, the level, and a title. */
export function nameEl(handle: string, style?: NameStyle | null, level?: number | null) {
  const { c: colour, b: badge, t: title, v: isVip } = style ?? {};
  const whole = el('span', 'cname');
  // What players wear keeps its own pictures.
  whole.dataset.noicon = '';
  const name = el('b', colour === 'rainbow' ? 'rainbow' : colour ? 'own' : isVip ? 'vip' : null, handle);
  name.translate = false;
  if (colour) name.style.setProperty('--own', colour);
  if (badge) whole.append(badge, ' ');
  whole.append(name);
  markResident(handle, (mark) => name.after(' ', mark));
  if (isVip) whole.append(' 👑');
  if (level) whole.append(' ', el('i', null, `Lv ${level}`));
  if (title) whole.append(el('small', null, title));
  return whole;
}
