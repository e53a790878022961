import { costOfHouse, type HouseDesign } from '../../../../records/houses/house-design.ts';
import type { Edit } from './editing/edit.ts';
import { putItem } from './editing/items.ts';
import { addRoom, putOpening } from './editing/walls.ts';

type Step = (design: HouseDesign) => Edit;

const room =
  (left: number, top: number, right: number, bottom: number, floor: string): Step =>
  (design) =>
    addRoom(design, 0, [left, top], [right, bottom], floor);
const opening =
  (x: number, y: number, direction: 'h' | 'v', code: string): Step =>
  (design) =>
    putOpening(design, 0, [x, y, direction], code);
const piece =
  (x: number, y: number, code: string, turn = 0): Step =>
  (design) =>
    putItem(design, 0, [x, y], { code, turn });

/** A small house with a garden, as a starting point. New players may build all of its pieces. */
const STEPS = [
  room(2, 3, 5, 6, 'f_wood'),
  room(5, 3, 7, 6, 'f_carpet'),
  opening(3, 6, 'h', 'door'),
  opening(5, 4, 'v', 'door'),
  opening(2, 4, 'v', 'window'),
  opening(4, 3, 'h', 'window'),
  opening(2, 6, 'h', 'window'),
  opening(6, 6, 'h', 'window'),
  opening(7, 4, 'v', 'window'),
  piece(2, 3, 'kitchen'),
  piece(6, 3, 'bed'),
  piece(4, 5, 'dining'),
  piece(5, 7, 'flowers'),
  piece(2, 7, 'flowers'),
  piece(8, 4, 'tree'),
];

export function firstHouse(): HouseDesign {
  const start: HouseDesign = { roof: { s: 'gable', c: '#a5402d' } };
  return STEPS.reduce<HouseDesign>((design, step) => {
    const next = step(design);
    return typeof next === 'string' ? design : next;
  }, start);
}

/** Shown to players who buy land for a house, as they have to pay for the house, too. */
export function firstHouseCost() {
  return costOfHouse(firstHouse());
}
