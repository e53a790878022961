import type { Storage, StoredItem } from '../../../../records/markets/storage.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { openPart, storageLinks, withChosen } from './parts.ts';
import { pieceGrid } from './piece.ts';

export const storage = cachedAnswer('storage', () => rpc('empire_storage', { p_handle: '' }), {
  follows: ['dealings'],
});

/** Ids of the items that are selected for a trade. */
export const selectedItems = new Set<number>();

export function install() {
  paidFor.after('storage', storage.changed);
  onWho.after('storage', () => selectedItems.clear());
}

export function screen(body: HTMLElement) {
  storage.show(body, (answer) => fill(body, answer), 'Opening your storage…');
}

function fill(body: HTMLElement, answer: Storage) {
  const { items, max } = answer;
  const free = items.filter((item) => item.free);
  const own = v3Box(body, `My storage · ${free.length} in storage, ${items.length} / ${max} owned`);
  // Deselects items that have been sold meanwhile.
  for (const id of selectedItems) if (!free.some((item) => item.id === id)) selectedItems.delete(id);
  const canGive = withChosen.layers.length > 0;
  if (!items.length) own.append(el('p', null, NONE));
  else if (canGive) own.append(el('p', null, TO_GIVE));
  if (items.length) pieceGrid(own, items, selectedItems, canGive ? toggle : undefined);
  const row = el('div', 'crow');
  storageLinks(row);
  v3Btn(row, 'Sell at the Auction House', () => showScreen('auction'), 'ghost');
  v3Btn(row, 'Vault Shop', () => openPart('vault'), 'ghost');
  own.append(row);
  withChosen(body, answer);
}

const NONE = 'Nothing here yet. Buy furniture in your home, or something rare in the Vault Shop.';
const TO_GIVE =
  'Tap the items you want to give in a trade. Items standing in a room cannot be traded: take them out in your home first.';

function toggle({ id }: StoredItem) {
  if (!selectedItems.delete(id)) selectedItems.add(id);
  refreshScreen('storage');
}
