import type { WarsState } from '../../../../records/clans/wars.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

export function rankingOf(board: WarsState['board']) {
  const ranking = el('ol', 'cwrank');
  for (const [index, { tag, name, lead, pts: points }] of board.entries()) {
    const row = el('li');
    const clan = el('span', null, `${index + 1}. [${tag}] ${name}`);
    clan.translate = false;
    row.append(clan, el('em', null, `${lead} ${lead === 1 ? 'district' : 'districts'} · ${pts(points)}`));
    ranking.append(row);
  }
  return ranking;
}
