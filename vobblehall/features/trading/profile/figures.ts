import { START } from '../../../../records/trading/desk.ts';
import { lab } from '../../../core/page/prices.ts';
import { el } from '../../../shared/elements.ts';
import { pct, pts } from '../../../shared/format.ts';
import type { TraderProfile } from './reading.ts';

function grid(figures: [value: string, label: string][]) {
  const list = el('div', 'pfigures');
  for (const [value, label] of figures) {
    const figure = el('p');
    figure.append(el('b', null, value), el('small', null, label));
    list.append(figure);
  }
  return list;
}

export function results({ board, desk }: TraderProfile) {
  const right = board.picks ? Math.round((100 * board.correct) / board.picks) : 0;
  return grid([
    [pts(board.points), 'Oracle points'],
    [String(board.weeks), 'weeks played'],
    [`${right}%`, 'right side'],
    [pts(desk?.value ?? START), 'Dozi Dure value'],
    [desk ? pct(desk.total_pct, 1) : '0.00%', 'desk all-time'],
    [`${board.wins} / ${board.medals}`, 'wins / medals'],
  ]);
}

/** Empty before the first trade. */
export function tradingStats({ stats }: TraderProfile) {
  if (!stats?.trades) return [];
  const { win_rate, closed, best_pct, worst_pct, realized, avg_hold_h: hours, sprint_wins } = stats;
  const ofTrade = (result: number | null) => (result === null ? '–' : pct(result, 1));
  const favourite = stats.fav_symbol ? lab(stats.fav_symbol) : '–';
  return [
    el('h4', 'cqh', 'Trading stats'),
    grid([
      [win_rate === null ? '–' : `${win_rate}%`, `win rate · ${closed} closed`],
      [ofTrade(best_pct), 'best trade'],
      [ofTrade(worst_pct), 'worst trade'],
      [pts(realized), 'realized P/L'],
      [hours === null ? '–' : duration(hours), 'avg hold time'],
      [`${sprint_wins} · ${favourite}`, 'sprint wins · favourite'],
    ]),
  ];
}

function duration(hours: number) {
  return hours < 24 ? `${Math.round(hours)}h` : `${(hours / 24).toFixed(1)}d`;
}
