import type { Storage, StoredItem } from '../../../../records/markets/storage.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { besideStorage, openPart, withChosen } from './parts.ts';
import { pieceGrid } from './piece.ts';

export const storage = cachedAnswer('storage', () => rpc('empire_storage', { p_handle: '' }), {
  follows: ['dealings'],
});

/** Ids of the items that are selected for a trade. */
export const toGive = new Set<number>();

export function install() {
  paidFor.after('storage', storage.changed);
  onWho.after('storage', () => toGive.clear());
}

export function screen(body: HTMLElement) {
  storage.show(body, (answer) => fill(body, answer), 'Opening your storage…');
}

function fill(body: HTMLElement, answer: Storage) {
  const { items, max } = answer;
  const free = items.filter((item) => item.free);
  const own = v3Box(body, `My storage · ${free.length} in storage, ${items.length} / ${max} owned`);
  // Deselects items that have been sold meanwhile.
  for (const id of toGive) if (!free.some((item) => item.id === id)) toGive.delete(id);
  const canGive = withChosen.layers.length > 0;
  if (!items.length) own.append(el('p', null, NONE));
  else if (canGive) own.append(el('p', null, TO_GIVE));
  if (items.length) pieceGrid(own, items, toGive, canGive ? toggle : undefined);
  const row = el('div', 'crow');
  besideStorage(row);
  v3Btn(row, 'Sell at the Auction House', () => showScreen('auction'), 'ghost');
  v3Btn(row, 'Vault Shop', () => openPart('vault'), 'ghost');
  own.append(row);
  withChosen(body, answer);
}

const NONE = 'Nothing here yet. Buy furniture in your home, or something rare in the Vault Shop.';
const TO_GIVE =
  'Tap the items you want to give in a trade. Items standing in a room cannot be traded: take them out in your home first.';

function toggle({ id }: StoredItem) {
  if (!toGive.delete(id)) toGive.add(id);
  refreshScreen('storage');
}
