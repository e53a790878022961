import type { BankInfo, Mortgage } from '../../../../records/money/bank.ts';
import { MORTGAGES } from '../../../../records/money/bank.ts';
import { ISLAND } from '../../../../records/plots.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { barOf, v3Box, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { V3P } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, pts } from '../../../shared/format.ts';
import { openBuild } from '../../land/new-land/first-land.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { showPlot } from '../../land/show-plot.ts';
import { BANK } from './account.ts';

export function showMortgages(body: HTMLElement, bank: BankInfo) {
  const { loans, max_mortgages, down_pct, weeks, mortgage_rate } = bank;
  const box = v3Box(body, '🏠 Mortgages');
  const open = loans.filter((loan) => loan.kind === 'mortgage');
  for (const each of open) showMortgage(box, each);
  const text = `Buy a home that costs ${pts(MORTGAGES.least)} coins or more: pay ${down_pct}% now, the bank pays the rest. You pay it back in ${weeks} weekly payments with ${mortgage_rate}% interest in total. Pick a home in Build and choose "Mortgage".`;
  box.append(el('p', null, text));
  kv(box, 'At a time', `${open.length} of ${max_mortgages}`);
  if (V3P.build && open.length < max_mortgages)
    v3Btn(box, 'Choose a home to build', () => openBuild('home'), 'ghost');
}

function showMortgage(box: HTMLElement, loan: Mortgage) {
  const { id, item, x, y, paid, total, installment, next_due, owed } = loan;
  const row = el('div', 'cdeal');
  const line = `${coins(paid)} of ${coins(total)} paid · next ${coins(installment)} on ${fmtDate(next_due)}`;
  // Zare Vurez has coordinates of its own.
  const title = `${item || 'Home'} at ${x % ISLAND},${y % ISLAND}`;
  const buttons = el('div', 'crow');
  const payOff = async (button: HTMLButtonElement) => {
    const isSure = await ask({ title: `Pay off the rest of this mortgage: ${coins(owed)}?`, yes: 'Pay off' });
    if (!isSure) return;
    const onSuccess = () => {
      void BANK.read();
      return '🏠 Mortgage paid off!';
    };
    await zezoAct('empire_bank_repay', { p_id: id }, onSuccess, button);
  };
  disableFor(v3Btn(buttons, `Pay off ${coins(owed)}`, payOff, 'ghost'), whyNotPay(owed));
  row.append(itemIcon(tileAt(x, y)?.item ?? 'house'), el('b', null, title), el('small', null, line));
  row.append(barOf(paid, total), buttons);
  const look = v3Btn(row, '👀', () => showPlot({ x, y }), 'ghost');
  look.title = 'Show on the map';
  look.ariaLabel = look.title;
  box.append(row);
}
