import type { Cells } from '../../../../records/furnishing/layout.ts';
import { cellsOf, isRug } from '../../../../records/furnishing/layout.ts';
import { area, type Surface, spot } from '../../../map/shapes/paint.ts';
import { drawPiece, isOnPiece, type RotatedPiece } from '../../indoors/drawing/furniture.ts';
import { drawLamplight } from '../../indoors/drawing/lamplight.ts';
import { fromBackToFront, type Standing } from '../../indoors/order.ts';
import { at } from '../../indoors/view.ts';
import { cellsOfHeld, type FloorObject, fits, type RoomState, type StandingPiece } from '../room.ts';
import { drawResident } from './draw-resident.ts';
import { pictureAt } from './loaded-pictures.ts';
import { isSeat } from './plan.ts';
import type { Resident } from './resident.ts';
import { frontOf, rotatedCells, rR } from './turns.ts';

const FREE_COLOUR = 'rgba(62,207,142,.35)';
const TAKEN_COLOUR = 'rgba(232,65,66,.35)';
const SELECTED_COLOUR = '#f5c542';
export const OBJECT = 49;
const CHEST = 42;
const SEEN_THROUGH = 0.6;

type Placed = Pick<StandingPiece, 'code' | 'gx' | 'gy' | 'r'>;

/** Converts a piece to the camera's view. */
export function rotatedPiece({ N, catalogue }: RoomState, piece: Placed, k: number): RotatedPiece {
  const cells = rotatedCells(cellsOf(catalogue, piece), k, N);
  return { code: `fu_${piece.code}`, front: frontOf(piece.r + k), ...cells };
}

export function drawThings(
  surface: Surface,
  room: RoomState,
  k: number,
  me: Resident | undefined,
  now: number,
) {
  const { items, objs, sel, hold, hover, N } = room;
  for (const piece of items) if (isRug(piece.code)) drawPiece(surface, rotatedPiece(room, piece, k));
  const inHand = hover && cellsOfHeld(room, hover);
  if (inHand) fill(surface, rotatedCells(inHand, k, N), fits(room, inHand) ? FREE_COLOUR : TAKEN_COLOUR);
  else if (hover) fill(surface, rotatedCells({ gx: hover.x, gy: hover.y, w: 1, d: 1 }, k, N), FREE_COLOUR);
  if (sel) outline(surface, rotatedPiece(room, sel, k));

  const objects: Standing[] = [];
  for (const piece of items) if (!isRug(piece.code)) objects.push(standingPiece(piece));
  for (const object of objs) objects.push(standingObject(object));
  if (me && !(me.place && !me.route.length)) {
    const [x, y] = rR(me.x + 0.5, me.y + 0.5, k, N);
    const draw = () => drawResident(surface, room, me, k, now);
    objects.push({ x: x - 0.25, y: y - 0.25, endX: x + 0.25, endY: y + 0.25, draw });
  }
  if (hold && inHand) objects.push(ghost(inHand));
  for (const object of fromBackToFront(objects)) object.draw();

  function standingPiece(piece: StandingPiece): Standing {
    const rotated = rotatedPiece(room, piece, k);
    const place = me?.on === piece && !me.route.length ? me.place : undefined;
    const isBehind = place?.seen[(piece.r + k) % 4] === 'behind';
    const draw = () => {
      if (me && hidesResident(rotated, rR(me.x + 0.5, me.y + 0.5, k, N))) surface.globalAlpha = SEEN_THROUGH;
      if (!isBehind) drawPiece(surface, rotated);
      surface.globalAlpha = 1;
      if (me && place) drawResident(surface, room, me, k, now);
      if (isBehind) drawPiece(surface, rotated);
      if (piece.code === 'lamp') drawLamplight(surface, rotated.i, rotated.j);
    };
    return { ...spanOf(rotated), ...(isSeat(piece) && { front: rotated.front }), draw };
  }

  function standingObject(object: FloorObject): Standing {
    const cell = rotatedCells({ ...object, w: 1, d: 1 }, k, N);
    return { ...spanOf(cell), draw: () => drawObject(surface, object.thumb, cell) };
  }

  function ghost(cells: Cells): Standing {
    const rotated = rotatedCells(cells, k, N);
    const draw = () => {
      surface.globalAlpha = 0.6;
      if (hold && 'piece' in hold) {
        const { gx, gy } = cells;
        drawPiece(surface, rotatedPiece(room, { ...hold.piece, gx, gy }, k));
      } else if (hold) drawObject(surface, hold.object.thumb, rotated);
      surface.globalAlpha = 1;
    };
    return { ...spanOf(rotated), draw };
  }
}

/** Whether a piece covers the player's chest. */
function hidesResident(rotated: RotatedPiece, [x, y]: readonly [x: number, y: number]) {
  const isInFront =
    rotated.i + rotated.w > x && rotated.j + rotated.d > y && !(rotated.i < x && rotated.j < y);
  const [chestX, chestY] = at(x, y, CHEST);
  return isInFront && isOnPiece(rotated, { x: chestX, y: chestY });
}

type RotatedCells = ReturnType<typeof rotatedCells>;

export function spanOf({ i, j, w, d }: RotatedCells) {
  return { x: i, y: j, endX: i + w, endY: j + d };
}

function cornersOf({ i, j, w, d }: RotatedCells) {
  return [at(i, j), at(i + w, j), at(i + w, j + d), at(i, j + d)] as const;
}

function fill(surface: Surface, rotated: RotatedCells, colour: string) {
  area(surface, colour, ...cornersOf(rotated));
}

function outline(surface: Surface, rotated: RotatedCells) {
  surface.strokeStyle = SELECTED_COLOUR;
  surface.lineWidth = 3.5;
  surface.lineJoin = 'round';
  surface.beginPath();
  for (const [x, y] of cornersOf(rotated)) surface.lineTo(x, y);
  surface.closePath();
  surface.stroke();
}

function drawObject(surface: Surface, thumb: string, { i, j }: RotatedCells) {
  const [x, y] = at(i + 0.5, j + 0.5);
  spot(surface, 'rgba(0,0,0,.25)', x, y, 19, 9);
  const picture = pictureAt(thumb);
  if (!picture) {
    surface.fillStyle = '#c9a36b';
    surface.fillRect(x - 14, y - 31, 28, 28);
    return;
  }
  surface.imageSmoothingEnabled = false;
  surface.drawImage(picture, x - OBJECT / 2, y - 3 - OBJECT, OBJECT, OBJECT);
  surface.imageSmoothingEnabled = true;
}
