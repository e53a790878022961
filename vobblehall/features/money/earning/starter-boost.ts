import type { EarnState } from '../../../../records/money/earning.ts';
import { SMALL_EMPIRE_RENT } from '../../../../records/rent.ts';
import { percent } from '../../../../records/text.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate } from '../../../shared/format.ts';

export function showBoost(part: HTMLElement, { boost: { mult, until, limit } }: EarnState) {
  if (mult <= 1) return;
  const box = v3Box(part, null, 'rich cboost');
  const text = el('div');
  text.append(
    el('h4', null, 'Starter boost on all your rent'),
    el(
      'p',
      null,
      until
        ? `New player bonus: double rent until ${fmtDate(until)}. Zezo tasks pay double too.`
        : `+${percent(SMALL_EMPIRE_RENT - 1)} rent and task rewards while your empire is worth less than ${coins(limit)}. Shops that you have by then keep it.`,
    ),
  );
  box.append(el('b', 'gold', `×${Number(mult.toFixed(1))}`), text);
}
