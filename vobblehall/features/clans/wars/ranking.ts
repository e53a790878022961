import type { WarsState } from '../../../../records/clans/wars.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

type WarringClan = WarsState['board'][number];

/** `figuresOf` describes how a clan is doing. */
export function rankingOf(board: WarringClan[], figuresOf = standingText) {
  const ranking = el('ol', 'cwrank');
  for (const [index, clan] of board.entries()) {
    const row = el('li');
    const name = el('span', null, `${index + 1}. [${clan.tag}] ${clan.name}`);
    name.translate = false;
    row.append(name, el('em', null, figuresOf(clan)));
    ranking.append(row);
  }
  return ranking;
}

function standingText({ lead, pts: points }: WarringClan) {
  return `${lead} ${lead === 1 ? 'district' : 'districts'} · ${pts(points)}`;
}
