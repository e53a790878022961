import type { Tourney, TourneyList } from '../../../../records/contests/tournaments.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, pts } from '../../../shared/format.ts';
import { tnyRefund } from './entering.ts';
import { kindOf } from './kinds.ts';

const STATUS = new Map([
  ['closing', '⏳ Paying out'],
  ['paid', '✅ Paid'],
  ['cancelled', 'Cancelled'],
  ['refunding', 'No winner · refunds'],
]);
const MAX_SHOWN = 3;

export function showEarlier(
  body: HTMLElement,
  tournaments: Tourney[],
  list: TourneyList,
  reload: () => unknown,
) {
  const box = v3Box(body, 'Earlier tournaments');
  const rows = el('ul', 'ctold');
  for (const tournament of tournaments) {
    const row = el('li');
    row.append(el('i', null, kindOf(tournament.kind).icon), summaryOf(tournament));
    if (tournament.refund) {
      const refund = async (pressed: HTMLButtonElement) => {
        pressed.disabled = true;
        await tnyRefund(tournament, list);
        pressed.disabled = false;
        reload();
      };
      v3Btn(row, 'Refund', refund, 'ghost');
    }
    rows.append(row);
  }
  box.append(rows);
}

function summaryOf({ kind, status, pot, starts_at, me, top }: Tourney) {
  const text = el('div');
  const { rank, prize = 0, letter } = me?.result ?? {};
  const own = rank ? ` · you: #${rank}${prize > 0 ? ` won ${pts(prize)} $KORL` : ''}` : '';
  text.append(
    el('b', null, `${kindOf(kind).title} · ${fmtDate(starts_at)}`),
    el('small', null, `${STATUS.get(status) ?? status} · pot ${pts(pot)} $KORL${own}`),
  );
  if (letter) text.append(el('small', 'gold', letter));
  const isOff = status === 'cancelled' || status === 'refunding';
  const best = top.slice(0, MAX_SHOWN).map(({ rank: place, name }) => `#${place} ${name}`);
  if (isOff || !best.length) return text;
  const names = el('small', null, best.join(' · '));
  names.translate = false;
  text.append(names);
  return text;
}
