import type { HouseDesign } from '../../../../records/lakes/house-design.ts';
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

/** A small house with a garden, to begin with and to change. Whoever has just come may build all of it. */
const STEPS = [
  room(3, 2, 6, 5, 'f_wood'),
  room(6, 2, 8, 5, 'f_carpet'),
  opening(4, 5, 'h', 'door'),
  opening(6, 3, 'v', 'door'),
  opening(3, 3, 'v', 'window'),
  opening(5, 2, 'h', 'window'),
  opening(7, 5, 'h', 'window'),
  piece(3, 2, 'kitchen'),
  piece(7, 2, 'bed'),
  piece(5, 4, 'dining'),
  piece(6, 6, 'flowers'),
  piece(2, 6, 'tree'),
];

export function firstHouse(): HouseDesign {
  const start: HouseDesign = { roof: { s: 'gable', c: '#a5402d' } };
  return STEPS.reduce<HouseDesign>((design, step) => {
    const next = step(design);
    return typeof next === 'string' ? design : next;
  }, start);
}
