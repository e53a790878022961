/*
 * Draws furniture at its place on the floor of a room and tells whether a point lies on it.
 * Drawing and hit testing use the same picture code and the same middle of the footprint, so a
 * piece reacts where its picture is visible. While `drawFurniture` returns false, a block made of
 * three shaded faces takes the place of the picture.
 */
import { FRONTS, type Front } from '../../../../records/fronts.ts';
import { area, type Surface } from '../../../map/shapes/paint.ts';
import { drawFurniture, isFurnitureLoaded, isOnFurniture } from '../pictures.ts';
import type { Point } from '../presses.ts';
import { at, TILE } from '../view.ts';
import { changeLightness } from './tint.ts';

export interface RotatedPiece {
  /** The code of its pictures, without the rotation. */
  code: string;
  front: Front;
  /** The footprint in tiles, from the corner nearest to both walls. */
  i: number;
  j: number;
  /**
   * Already rotated: nothing here swaps `w` and `d` for another `front`.
   */
  w: number;
  d: number;
}

/** The colour and height of the block that is drawn until a piece's picture is loaded. */
const BLOCKS: Record<string, [colour: string, height: number]> = {
  fu_aquarium: ['#2f7fa8', 24],
  fu_armchair: ['#c9463f', 14],
  fu_bar: ['#5a3b2a', 26],
  fu_bed: ['#2f9c94', 16],
  fu_bookshelf: ['#8a5a3a', 40],
  fu_bullgold: ['#c9a227', 30],
  fu_chair: ['#aa7777', 12],
  fu_coffeetbl: ['#8a6a4a', 10],
  fu_desk: ['#39465a', 18],
  fu_dining: ['#8a5a3a', 18],
  fu_fridge: ['#dcd8d0', 52],
  fu_gamingpc: ['#22242c', 30],
  fu_jacuzzi: ['#e8eef2', 10],
  fu_kitchen: ['#2f8a70', 30],
  fu_lamp: ['#e8d6a8', 30],
  fu_piano: ['#1a1a1e', 24],
  fu_plant: ['#2f7d4a', 32],
  fu_sofa: ['#3a62d8', 14],
  fu_tv: ['#1b1d24', 30],
  fu_wardrobe: ['#d8b98a', 62],
  ho_desk: ['#5a3b2a', 26],
  ho_dj: ['#2a2236', 20],
  ho_fountain: ['#bfc6cf', 12],
  ho_speaker: ['#2a2a32', 36],
};

/** Draws a piece of furniture, or a block until its picture is loaded. Rugs and pools have no block. */
export function drawPiece(surface: Surface, piece: RotatedPiece) {
  const { code, i, j, w, d } = piece;
  if (drawFurniture(surface, pictureOf(piece), ...at(i + w / 2, j + d / 2), TILE)) return;
  const [colour, height] = BLOCKS[code] ?? [];
  if (colour && height) drawBlock(surface, colour, [i, j, i + w, j + d], height);
}

/**
 * `point` must be in room units, as `at` returns them, not in screen pixels. A piece of 1 by 2
 * tiles at (2, 3) has its middle at tile (2.5, 4), which is (-42, 91) in room units. False until
 * the picture is loaded, even over the block.
 */
export function isOnPiece(piece: RotatedPiece, point: Point) {
  const { i, j, w, d } = piece;
  const [x, y] = at(i + w / 2, j + d / 2);
  return isOnFurniture(pictureOf(piece), point.x - x, point.y - y, TILE);
}

export function isPieceLoaded(piece: RotatedPiece) {
  return isFurnitureLoaded(pictureOf(piece));
}

/**
 * Only `fu_` codes have a picture for each rotation, so other codes ignore `front`.
 */
function pictureOf({ code, front }: RotatedPiece) {
  return code.startsWith('fu_') ? `${code}_${FRONTS.indexOf(front)}` : code;
}

function drawBlock(
  surface: Surface,
  colour: string,
  [i, j, endI, endJ]: [number, number, number, number],
  height: number,
) {
  // The corner (i, j) is hidden behind the block, and only the top needs it. For one tile at (0,
  // 0), these corners are (-28, 14), (0, 28) and (28, 14).
  const [left, front, right] = [
    [i, endJ],
    [endI, endJ],
    [endI, j],
  ] as const;
  area(
    surface,
    changeLightness(colour, -0.28),
    at(...left),
    at(...front),
    at(...front, height),
    at(...left, height),
  );
  area(
    surface,
    changeLightness(colour, -0.12),
    at(...front),
    at(...right),
    at(...right, height),
    at(...front, height),
  );
  area(
    surface,
    changeLightness(colour, 0.08),
    at(i, j, height),
    at(...right, height),
    at(...front, height),
    at(...left, height),
  );
}
