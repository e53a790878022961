import type { ClashState } from '../../../../records/clans/clash.ts';
import { v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { clanRow } from './clan-row.ts';

const RESULTS = { won: '🏆 Won', lost: 'Lost', drawn: 'No winner' };

export function showHistory(body: HTMLElement, { history }: ClashState) {
  if (!history.length) return;
  const box = v3Box(body, 'Your last clashes');
  for (const { result, tag, us, them, coins } of history) {
    const line = el('span');
    const earned = coins ? ` · you got ${pts(coins)} coins` : '';
    line.append(
      el('b', result === 'won' ? 'gold' : null, `${RESULTS[result]} against [${tag}]`),
      el('small', null, `${pts(us)} to ${pts(them)}${earned}`),
    );
    box.append(line);
  }
}

export function showRules(body: HTMLElement, { rules }: ClashState) {
  const { need, cap, hours, per_day, team_pct, team_max, join_pct, win, win_hit, lose } = rules;
  const box = v3Box(body, 'How it works');
  const list = el('ul', 'chow');
  const lines = [
    `Both clans need at least ${need} of their ${cap} places filled.`,
    `A leader or officer challenges another clan. When that clan accepts, the clash runs for ${hours} hours.`,
    `Every member gets ${per_day} attacks per 24 hours. A higher empire level hits harder.`,
    `Teamwork: +${team_pct}% for every clanmate who attacked in the last hour, up to +${team_max}%.`,
    `The clan with the most points wins, but only if at least ${join_pct}% of its members attacked.`,
    `Winners who attacked get ${pts(win)} coins plus ${pts(win_hit)} per attack. Everybody else who attacked gets ${pts(lose)}.`,
  ];
  list.append(...lines.map((line) => el('li', null, line)));
  box.append(list);
}

export function showRanking(body: HTMLElement, { board }: ClashState) {
  if (!board.length) return;
  const box = v3Box(body, '🏆 War ranking');
  board.forEach((clan, index) => {
    const { wins, losses, draws } = clan;
    const without = draws ? ` · ${draws} without a winner` : '';
    const row = clanRow(box, clan, `${wins} won · ${losses} lost${without}`);
    row.prepend(el('i', null, `${index + 1}.`));
  });
}
