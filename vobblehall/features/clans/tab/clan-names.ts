import type { ClanRow } from '../../../../records/clans/clan.ts';
import { botTag } from '../../../core/identity/avatar.ts';
import { el } from '../../../shared/elements.ts';

export function clanName(
  { name, tag, is_bot }: Pick<ClanRow, 'name' | 'tag' | 'is_bot'>,
  as: 'b' | 'h3' = 'b',
) {
  const line = el(as, 'clname');
  const text = el('span', null, name);
  text.translate = false;
  const chip = el('i', null, `$${tag}`);
  chip.translate = false;
  line.append(text, chip);
  if (is_bot) line.append(botTag());
  return line;
}

export function mottoOf({ motto }: Pick<ClanRow, 'motto'>) {
  const text = el('q', null, motto);
  text.translate = false;
  text.dataset.noicon = '';
  return motto ? [text] : [];
}
