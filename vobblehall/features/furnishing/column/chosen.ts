import { PROPERTY_PRICES } from '../../../../records/markets/property.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el, markMeaning } from '../../../shared/elements.ts';
import { bidFor } from '../../markets/bids/bidding.ts';
import { korlFor } from '../../markets/property/prices.ts';
import { openNft } from '../nft-studio/state.ts';
import { type FloorObject, type Painting, pickUp, type StandingPiece, storePiece, turn } from '../room.ts';
import { roomOffer } from './offer-box.ts';
import type { Column } from './parts.ts';

export function showChosen(side: HTMLElement, column: Column) {
  const { sel, selArt } = column.room;
  if (sel) showPiece(side, column, sel);
  if (selArt) showArt(side, column, selArt);
}

function boxWithButtons(side: HTMLElement, title: string) {
  const box = v3Box(side, title);
  const row = el('div', 'crow');
  box.append(row);
  return row;
}

function showPiece(side: HTMLElement, { room, window, changed }: Column, piece: StandingPiece) {
  const row = room.catalogue.get(piece.code);
  const name = row?.name ?? piece.code;
  const buttons = boxWithButtons(side, name);
  const action = verified() && window.actionOf(piece);
  if (action) v3Btn(buttons, action, () => window.use(piece), 'ghost');
  if (room.mine) {
    const change = (text: string, doIt: () => unknown) =>
      v3Btn(
        buttons,
        text,
        () => {
          if (doIt() === false) return toast('No room to turn it here.');
          changed();
        },
        'ghost',
      );
    change('↻ Turn', () => turn(room));
    change('✋ Move', () => pickUp(room));
    change('📦 Store', () => storePiece(room));
    // Not the shop of the same name.
    markMeaning(buttons, '📦 Store', '📦 Store it');
  } else if (room.sells && verified()) {
    const place = el('div', 'hoffer');
    buttons.before(place);
    roomOffer(place, room, piece, row, usualBids(suggestedBid(row?.cost)));
  }
}

/** The price of a new piece plus 20%, rounded to hundreds. */
function suggestedBid(cost = 0) {
  return Math.max(100, Math.round((1.2 * (cost || 5000)) / 100) * 100);
}

function usualBids(coins: number) {
  return { coins, korl: korlFor(coins) ?? PROPERTY_PRICES.korl };
}

function showArt(side: HTMLElement, { room, window, changed }: Column, work: Painting | FloorObject) {
  const { nft, art, serial } = work;
  const name = serial ? `${work.name} #${serial}` : work.name;
  const buttons = boxWithButtons(side, `🖼️ ${name}`);
  v3Btn(
    buttons,
    'View',
    async () => {
      if (await window.leave()) openNft(art);
    },
    'ghost',
  );
  if (room.mine)
    v3Btn(
      buttons,
      'Take down',
      () => {
        room.art = room.art.filter((other) => other !== work);
        room.selArt = undefined;
        room.dirty = true;
        changed();
      },
      'ghost',
    );
  else if (room.sells && verified()) {
    const usual = usualBids(5000);
    v3Btn(buttons, '💬 Make an offer', (button) => bidFor('nft', nft, name, room.owner, button, usual));
  }
}
