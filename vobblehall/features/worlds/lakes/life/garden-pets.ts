import type { HouseDesign } from '../../../../../records/houses/house-design.ts';
import { LO, LS, lkLot } from '../../../../../records/worlds/lakes/layout.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { itmDraw } from '../../../../map/pictures/item-pictures.ts';
import { type Point, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { isVisible, type View } from '../../../../map/view/view.ts';
import { cellsOfHouse, isHidden } from '../../../houses/drawing/hidden.ts';
import { allCells } from '../../../houses/drawing/rooms.ts';
import { readStreets, STREETS } from '../../../leisure/streets/street-data.ts';
import { lkP } from '../places.ts';
import { LK } from '../state.ts';

/** The zoom from which pets are visible. */
const MIN_ZOOM = 0.35;
const SIZE = 24;
/** Objects that hide pets, up to `HIDDEN_CELLS` cells behind them. */
const TREES = new Set(['tree', 't_pine', 't_palm', 'd_gazebo']);
const HIDDEN_CELLS = 3;
/** In cells a second. */
const SPEED = 1.1;

export function gardenPets(view: View): Moving[] {
  readStreets();
  const { zoom, seconds } = view;
  if (zoom < MIN_ZOOM) return [];
  return (LK.d?.lots ?? []).flatMap(({ id, owner, design }) => {
    const pet = owner && STREETS.pets[owner.toLowerCase()];
    const lot = lkLot(id);
    const run = pet && lot && runIn(design ?? EMPTY);
    if (!run) return [];
    const [[u, v], [du, dv], length] = run;
    const distance = (SPEED * seconds + 1.7 * id) % (2 * length || 1);
    const along = length - Math.abs(distance - length);
    const place = [lot.u0 + u + du * along, lot.v0 + v + dv * along] as const;
    const [x, y] = lkP(...place);
    if (!isVisible(view, x, y)) return [];
    const draw = (surface: Surface) => {
      spot(surface, 'rgba(20,14,30,.28)', x, y, 8, 3);
      itmDraw(surface, pet.code, x, y + 1 - 3 * Math.abs(Math.sin(6 * seconds + id)), SIZE);
    };
    // House and garden are one picture, and the pet has to be in front of it.
    const depth = lot.u0 + lot.v0 + LS - 0.9;
    return [{ x: LO + place[0], y: LO + place[1], depth, height: 0, draw }];
  });
}

type Run = readonly [from: Point, step: Point, length: number];

const EMPTY: HouseDesign = {};
const runs = new WeakMap<HouseDesign, Run | null>();

/** Returns the longest straight path that isn't blocked or hidden, or null if the garden is full. */
export function runIn(design: HouseDesign): Run | null {
  const cached = runs.get(design);
  if (cached !== undefined) return cached;
  const rooms = cellsOfHouse(design);
  const garden = design.g ?? [];
  const trees = garden.filter(([, , code]) => TREES.has(code)).map(([x, y]): Point => [x, y]);
  const occupied = new Set([...rooms, ...garden].map(([x, y]) => `${x},${y}`));
  const isOpen = (x: number, y: number) =>
    x < LS &&
    y < LS &&
    !occupied.has(`${x},${y}`) &&
    !isHidden(rooms, x, y) &&
    !isHidden(trees, x, y, HIDDEN_CELLS);
  let longest: Run | null = null;
  for (const [x, y] of allCells())
    for (const step of [
      [1, 0],
      [0, 1],
    ] as const) {
      let length = -1;
      while (isOpen(x + step[0] * (length + 1), y + step[1] * (length + 1))) length++;
      if (length > (longest?.[2] ?? -1)) longest = [[x, y], step, length];
    }
  runs.set(design, longest);
  return longest;
}
