import type { CollectedRewards } from '../../../records/guide/finished.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { showDialog } from '../../shared/dialog.ts';
import { el } from '../../shared/elements.ts';

/** For sources that share a screen with others, or have none. */
const NAMES: Record<string, string> = {
  rent: 'Rent',
  'daily reward': 'Daily reward',
  visitors: 'Income from your maps',
  'park till': 'Zire Vivi',
  interest: 'Interest',
  shares: 'Dividends',
  'wallet streak': 'KORL Wallet streak',
  task: 'Zezo tasks',
  farm: 'Harvest',
  earn: 'Starter route',
  'map awards': 'Weekly prizes',
};

export function nameOf(source: string) {
  return NAMES[source] ?? CG_IT[source]?.title ?? source;
}

/** Lists what came in, and where from. */
export function showCollected({ coins: sum, got, food }: CollectedRewards) {
  const dialog = el('dialog', 'cgreet');
  const title = el('h3', null, sum ? `+${coins(sum)}` : 'In your pantry');
  dialog.ariaLabel = title.textContent;
  dialog.append(el('i', null, '🎁'), title);
  const list = el('div', 'cgot');
  for (const { from, coins: amount } of got) kv(list, nameOf(from), `+${coins(amount)}`);
  for (const { icon, name, count } of food) kv(list, `${icon} ${name}`, `+${count}`);
  dialog.append(list);
  const row = el('div', 'crow');
  v3Btn(row, 'Great', () => dialog.close());
  dialog.append(row);
  showDialog(dialog);
}
