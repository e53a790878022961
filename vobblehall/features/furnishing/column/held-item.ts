import type { FurniturePiece } from '../../../../records/furnishing/home.ts';
import { toast } from '../../../core/message.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { clearHeld, firstPlace, placeHeld, type RoomState, turn } from '../room.ts';
import type { Column } from './parts.ts';

export function showHand(side: HTMLElement, { room, changed, open }: Column) {
  const name = nameInHand(room);
  const canTurn = room.hold && 'piece' in room.hold;
  const hint = `Tap the floor to place your ${name}.${canTurn ? ' Turn it first:' : ''}`;
  const buttons = el('div', 'crow');
  side.append(el('p', null, hint), buttons);
  if (canTurn)
    v3Btn(
      buttons,
      '↻ Turn',
      () => {
        turn(room);
        changed();
      },
      'ghost',
    );
  v3Btn(
    buttons,
    'Cancel',
    () => {
      clearHeld(room);
      // The piece is back in storage.
      if (canTurn) open('furn');
      changed();
    },
    'ghost',
  );
  v3Btn(buttons, 'Put it here', () => {
    if (!room.hover || !placeHeld(room, room.hover)) return toast('No room there.');
    changed();
  });
}

function nameInHand({ hold, catalogue }: RoomState) {
  if (!hold) return 'item';
  return 'piece' in hold ? (catalogue.get(hold.piece.code)?.name ?? 'item') : hold.object.name;
}

/** Picks up an item, and previews it at a place where it fits. */
export function holdItem(room: RoomState, hold: RoomState['hold']) {
  Object.assign(room, { hold, sel: undefined, selArt: undefined });
  room.hover = firstPlace(room) ?? { x: 0, y: 0 };
}

/** Picks up a piece that was just bought. An item that the owner holds goes back to storage. */
export function holdNew(room: RoomState, piece: FurniturePiece) {
  room.store.push(piece);
  const { id, code } = piece;
  holdItem(room, { piece: { id, code, r: 0 } });
}
