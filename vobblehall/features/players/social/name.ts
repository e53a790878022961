import type { NameStyle } from '../../../../records/players/name-styles.ts';
import { markAiPlayer } from '../../../core/ai-players.ts';
import { el } from '../../../shared/elements.ts';

export function nameEl(handle: string, style?: NameStyle | null, level?: number | null) {
  const { c: colour, b: badge, t: title, v: isVip } = style ?? {};
  const whole = el('span', 'cname');
  // Keeps the emojis of badges, which would otherwise be replaced by icons.
  whole.dataset.noicon = '';
  const name = el('b', colour === 'rainbow' ? 'rainbow' : colour ? 'own' : isVip ? 'vip' : null, handle);
  name.translate = false;
  if (colour) name.style.setProperty('--own', colour);
  if (badge) whole.append(badge, ' ');
  whole.append(name);
  markAiPlayer(handle, (mark) => name.after(' ', mark));
  if (isVip) whole.append(' 👑');
  if (level) whole.append(' ', el('i', null, `Lv ${level}`));
  if (title) whole.append(el('small', null, title));
  return whole;
}
