import { canStand, type Piece, seatAt } from '../../../../records/hotel.ts';
import { isOnPiece } from '../../indoors/drawing/furniture.ts';
import { foremostHit, type Touchable } from '../../indoors/order.ts';
import type { Tile } from '../../indoors/path.ts';
import { type Point, watchPresses } from '../../indoors/presses.ts';
import { at, inRoom, tileUnder, type View } from '../../indoors/view.ts';
import { piecesIn, spanOf } from './footprints.ts';
import type { Guest } from './guests.ts';
import type { Stay } from './sync.ts';

/** The area around a guest's feet that can be tapped, and the height of a seat, in room units. */
const BODY = { aside: 16, up: 74, down: 4 };
const SEAT = 20;

interface Taps {
  walk(tile: Tile): void;
  meet(handle: string): void;
}

interface TapTarget {
  guest?: Guest | undefined;
  tile?: Tile;
}

/**
 * Handles taps on guests, seats and the floor, and drags of the room. Returns a function that gives the hovered tile.
 */
export function watchTaps(canvas: HTMLCanvasElement, view: View, current: () => Stay, { walk, meet }: Taps) {
  let hovered: Tile | undefined;

  watchPresses(canvas, view, {
    over(point, isMouse) {
      const { guest, tile } = point ? targetAt(point) : {};
      hovered = isMouse ? tile : undefined;
      return Boolean(guest || tile);
    },
    press(point) {
      const { guest, tile } = targetAt(point);
      if (guest) return meet(guest.h);
      // Centres the room on the player again after a drag.
      view.pushed = { x: 0, y: 0 };
      if (tile) walk(tile);
    },
  });

  function targetAt(point: Point): TapTarget {
    const { room } = current();
    const guests = [...current().guests.values()];
    const position = inRoom(view, point);
    const { guest, piece } =
      foremostHit<Touchable & { guest?: Guest; piece?: Piece }>([
        ...piecesIn(room).map((each) => ({ ...each, isHit: () => isOnPiece(each.piece, position) })),
        ...guests.map((guest) => ({ ...spanOf(guest), guest, isHit: () => isOnBody(guest, position) })),
      ]) ?? {};
    if (guest) return { guest };
    const tile = piece ? placeOn(piece, position) : tileUnder(view, point);
    if (!canStand(room, tile.x, tile.y)) return {};
    // A seat's back may hide most of the guest who sits there.
    const sitter = guests.find(({ to }) => to.x === tile.x && to.y === tile.y);
    return sitter && seatAt(room, tile.x, tile.y) ? { guest: sitter } : { tile };
  }

  return () => hovered;
}

function isOnBody(guest: Guest, point: Point) {
  const [x, y] = at(guest.x + 0.5, guest.y + 0.5);
  return Math.abs(point.x - x) < BODY.aside && point.y > y - BODY.up && point.y < y + BODY.down;
}

/** Returns the tile of a piece that is nearest to the point, such as one place of a sofa. */
export function placeOn({ i, j, w, d }: Omit<Piece, 'code'>, point: Point): Tile {
  const tiles = Array.from({ length: w * d }, (_, each) => ({
    x: i + (each % w),
    y: j + Math.floor(each / w),
  }));
  const distance = ({ x, y }: Tile) => {
    const [across, down] = at(x + 0.5, y + 0.5, SEAT);
    return Math.hypot(point.x - across, point.y - down);
  };
  return tiles.reduce((best, next) => (distance(next) < distance(best) ? next : best));
}
