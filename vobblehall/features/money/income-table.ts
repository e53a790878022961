import { bailiffRules } from '../../../records/money/debt.ts';
import type { Income, WallStreet } from '../../../records/money/wall-street.ts';
import { percent } from '../../../records/text.ts';
import { v3Box } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';
import { pts, sgn } from '../../shared/format.ts';
import { paysForTrades } from '../../shared/real.ts';

const SOURCES: [source: keyof Income, label: string, address?: string][] = [
  ['rampway', '🚀 Rampway trades', '/rampway/'],
  ['bourseway', '📊 Bourseway trades', '/trade/'],
  ['rent', '🏢 Rent & bonuses'],
  ['bell', '🔔 Opening bell'],
  ['burn', '🔥 $KORL burns'],
];

export function showIncome(body: HTMLElement, me: WallStreet['me']) {
  const box = v3Box(body, 'Your city income');
  const table = el('table', 'cincome');
  table.append(rowOf('th', 'Source', el('th', null, 'This week'), el('th', null, 'All time')));
  for (const [source, label, address] of SOURCES) {
    if (address && !paysForTrades()) continue;
    table.append(rowOf('td', named(label, address), cell(me?.week[source]), cell(me?.all[source])));
  }
  table.append(rowOf('th', 'Total', cell(total(me?.week)), cell(total(me?.all))));
  const warning = `Losses cost coins too. Below zero you are in debt: no building, no rent, and after ${bailiffRules.days} days the bailiff sells your cars, buildings and land at ${percent(bailiffRules.pays)}.`;
  box.append(table, el('small', null, warning));
}

function rowOf(kind: 'th' | 'td', label: string | HTMLElement, ...amounts: HTMLElement[]) {
  const row = el('tr');
  const first = el(kind);
  first.append(label);
  row.append(first, ...amounts);
  return row;
}

function named(label: string, address?: string) {
  if (!address) return label;
  const link = el('a', null, label);
  Object.assign(link, { href: address, target: '_blank', rel: 'noopener' });
  return link;
}

function total(income?: Income) {
  return income && Object.values(income).reduce((sum, coins) => sum + coins, 0);
}

/** `amount` is undefined for guests. */
function cell(amount?: number) {
  if (amount === undefined) return el('td', null, '–');
  return el('td', sgn(amount), `${amount > 0 ? '+' : ''}${pts(amount)}`);
}
