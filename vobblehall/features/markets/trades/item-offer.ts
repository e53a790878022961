import type { Storage } from '../../../../records/markets/storage.ts';
import { TRADE } from '../../../../records/markets/trades.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { openScreen, refreshScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { playerField } from '../../players/social/player-field.ts';
import { bidFor } from '../bids/bidding.ts';
import { selectedItems } from '../storage/my-storage.ts';
import { openPart } from '../storage/parts.ts';
import { pieceGrid } from '../storage/piece.ts';
import { itemTrades } from './item-trades.ts';

/** The typed name, the storage that was loaded for it, and the selected items in it. */
let name = '';
let other: Storage | undefined;
const toGet = new Set<number>();

export function install() {
  onWho.after('trades of furniture', () => {
    name = '';
    other = undefined;
    toGet.clear();
  });
}

/** Shows another player's storage and the offer, below the player's own storage. */
export function screen(body: HTMLElement, own: Storage) {
  const box = v3Box(body, 'Trade with a player', 'cswap');
  const onChange = (typed: string) => {
    name = typed;
  };
  const text = 'Show their storage';
  playerField(box, { hint: '@player', label: 'Player', value: name, onChange, text, go: open });
  if (other) showOther(box, own, other);
}

async function open(player: string, button: HTMLButtonElement) {
  button.disabled = true;
  try {
    other = await rpc('empire_storage', { p_handle: player });
  } catch (error) {
    refuse(error);
    button.disabled = false;
    return;
  }
  toGet.clear();
  refreshScreen('storage');
  followPart('.cswap');
}

function showOther(box: HTMLElement, own: Storage, { handle, mine, items }: Storage) {
  if (!handle) return box.append(el('p', null, 'That player does not exist.'));
  if (mine) return box.append(el('p', null, 'That is you. Type the name of another player.'));
  const hint = `${handle} has ${counted(items.length, 'item')} in storage. Tap what you would like to get (or nothing, to give a present).`;
  box.append(el('p', null, hint));
  pieceGrid(box, items, toGet, ({ id }) => {
    if (!toGet.delete(id)) toGet.add(id);
    refreshScreen('storage');
  });
  const chosen = (from: Storage['items'], ids: Set<number>) => from.filter(({ id }) => ids.has(id));
  box.append(
    el('p', null, `You give: ${namesOf(chosen(own.items, selectedItems))}`),
    el('p', null, `You get: ${namesOf(chosen(items, toGet))}`),
  );
  const row = el('div', 'crow');
  const send = v3Btn(row, 'Send trade offer', async (button) => {
    const offer = { p_to: handle, p_give: [...selectedItems], p_want: [...toGet] };
    const message = `📦 Offer sent to ${handle}. It stays open for ${TRADE.days} days.`;
    if (!(await zezoAct('empire_trade_propose', offer, message, button))) return;
    selectedItems.clear();
    toGet.clear();
    itemTrades.changed();
    if (openScreen() === 'storage') openPart('trade');
  });
  send.disabled = !selectedItems.size;
  const [requested] = chosen(items, toGet);
  const bid = v3Btn(
    row,
    'Bid on one item',
    (button) => requested && bidFor('furn', requested.id, requested.name, handle, button),
    'ghost',
  );
  bid.disabled = toGet.size !== 1;
  box.append(row);
}

export function namesOf(pieces: { name: string }[]) {
  return pieces.map((piece) => piece.name).join(', ') || 'nothing';
}
