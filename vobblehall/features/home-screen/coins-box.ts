import type { MeRecord } from '../../../records/city.ts';
import { bailiffRules } from '../../../records/money/debt.ts';
import { percent } from '../../../records/text.ts';
import { confetti } from '../../core/confetti.ts';
import { slot } from '../../core/slot.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { coins } from '../../panel/coins.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { el } from '../../shared/elements.ts';
import { dur } from '../../shared/format.ts';

const DEBT_GRACE_SECONDS = bailiffRules.days * 86_400;

/** Warns players in debt before the bailiff comes. */
export function showDebt(part: HTMLElement, { balance, debt_since, loans, ledger }: MeRecord) {
  if (balance >= 0 && !debt_since) return;
  const elapsed = debt_since ? (cityNow() - Date.parse(debt_since)) / 1000 : 0;
  const left = dur(Math.max(0, DEBT_GRACE_SECONDS - elapsed));
  const lender = loans.find(({ mine, owed }) => !mine && owed)?.lender;
  const cause = lender
    ? `What comes in goes to ${lender}, whose loan is overdue.`
    : ledger.some(({ kind, amount }) => amount < 0 && ['bank loan', 'mortgage'].includes(kind))
      ? 'The bank has taken what you owed, and you had less than that.'
      : 'Your trading losses pushed you below zero.';
  const text = `${cause} Sell buildings or land, or trade back into profit. In ${left} the bailiff sells your most expensive buildings at ${percent(bailiffRules.pays)}. Cars go first.`;
  v3Box(part, `⚠ In debt: ${coins(balance)}`, 'warm').append(el('p', null, text));
}

/** Features add further balances here, as a `cchip`. */
export const v5KorlChip = slot((_column: HTMLElement) => {});

export function showCoins(part: HTMLElement, { balance, level, pending }: MeRecord) {
  const box = v3Box(part, null, 'awning chero');
  const balanceColumn = column(box, 'Zezo coins');
  balanceColumn.append(el('b', balance < 0 ? 'dn' : 'gold', coins(balance)));
  v5KorlChip(balanceColumn);
  column(box, 'Empire level').append(el('b', null, `Lv ${level}`));
  const collect = v3Btn(column(box, 'Rent waiting'), `${coins(pending)} · Collect`, collectRent, 'coin');
  collect.disabled = balance < 0 || pending < 1;
}

export async function collectRent(button: HTMLButtonElement) {
  const message = ({ amount }: { amount: number }) => `🏦 +${coins(amount)} rent collected`;
  if (await zezoAct('empire_collect', {}, message, button)) confetti();
}

function column(box: HTMLElement, name: string) {
  const element = el('div');
  element.append(el('small', null, name));
  box.append(element);
  return element;
}
