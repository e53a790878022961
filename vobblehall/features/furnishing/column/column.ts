/** The column beside an open room, in which the owner furnishes it. */
import '../../../../page/look/furnishing/column.css';
import { verified } from '../../../core/player.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import type { RoomState } from '../room.ts';
import { storeRoom } from '../unsaved-room.ts';
import { showArt } from './art.ts';
import { showChosen } from './chosen.ts';
import { showHand } from './held-item.ts';
import type { Column, RoomWindow, Tab } from './parts.ts';
import { saveBar } from './saving.ts';
import { showStorage } from './storage.ts';
import { showStore } from './store.ts';
import { showStyle } from './style.ts';

const TABS = {
  furn: ['Storage', showStorage],
  shop: ['Store', showStore],
  art: ['NFT art', showArt],
  style: ['Style', showStyle],
} as const satisfies Record<Tab, unknown>;

/** Fills the column. Returns a function that rebuilds it, for changes from elsewhere. */
export function furnish(side: HTMLElement, room: RoomState, window: RoomWindow) {
  let open: Tab = 'furn';
  let lastHold = room.hold;
  const column: Column = {
    room,
    window,
    changed() {
      window.draw();
      build();
    },
    open(tab) {
      open = tab;
      side.scrollTop = 0;
      build();
    },
  };

  function build() {
    storeRoom(room);
    const { scrollTop } = side;
    const isNewHold = room.hold && room.hold !== lastHold;
    lastHold = room.hold;
    side.replaceChildren();
    showChosen(side, column);
    if (room.mine) {
      if (room.hold) showHand(side, column);
      showTabs();
      saveBar(side, column);
    } else showHint(side, room);
    side.scrollTop = isNewHold ? 0 : scrollTop;
  }

  function showTabs() {
    const entries = Object.entries(TABS).map(([key, [name]]) => [key as Tab, name] as const);
    side.append(choiceOf('Furnish', entries, open, column.open));
    TABS[open][1](side, column);
  }

  build();
  return build;
}

function showHint(side: HTMLElement, room: RoomState) {
  if (!room.sel && !room.selArt) side.append(el('p', null, hintFor(room)));
}

function hintFor({ sells, owner, items, art }: RoomState) {
  if (!items.length && !art.length) return `${owner} has not furnished this home yet.`;
  if (!verified()) return 'Sign in to walk around and to furnish a home of your own.';
  return sells
    ? 'Tap furniture or a painting to see it and make an offer in coins or $KORL.'
    : `${owner} keeps all this. Tap the furniture to try it, and furnish your own home like it.`;
}
