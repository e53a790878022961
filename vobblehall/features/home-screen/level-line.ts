import type { MeRecord } from '../../../records/city.ts';
import { coins } from '../../panel/coins.ts';
import { barOf } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';

export function lvBar({ level, value, built, cur, next }: MeRecord) {
  const worth = built ?? value;
  const begin = cur ?? 0;
  const share = next ? (worth - begin) / (next - begin) : 1;
  const unit = built === undefined ? 'empire value' : `property net worth (${coins(worth)} now)`;
  const text = next ? `Level ${level + 1} at ${coins(next)} ${unit}` : 'Max level. You own Wall Street.';
  const line = el('div', 'pc-next');
  line.append(el('small', null, text), barOf(share));
  return line;
}
