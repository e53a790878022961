import type { ParkCatalogItem } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import { type Cell, keyOf, PARK_SIDE, PARK_START } from '../../../../../records/worlds/zire-vivi/ground.ts';
import type { ParkItem } from '../../../../../records/worlds/zire-vivi/park.ts';
import { GATE, parkWays, pkIsPath } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import type { Stroke } from '../../../../map/controls/pointer-input.ts';
import { plotAt, plotUnder } from '../../../../map/view/camera.ts';
import { extendPath } from '../../drawn-path.ts';
import { PARK } from '../state.ts';
import { build, move, showCost } from './build.ts';
import { gridNow, hand, handChanged, handMoved, isLostAt, planAt, toolInHand } from './hand.ts';

/** Paths that start within this many cells of the gate begin at the gate. */
const BESIDE_GATE = 3;

/** Draws a path, or moves an object: the selected one, or one that guests can't reach. */
export function strokeIn(px: number, py: number): Stroke | undefined {
  if (!PARK.view?.mine) return;
  const from = cellUnder(px, py);
  const [u, v] = [Math.round(from[0]), Math.round(from[1])];
  const entry = toolInHand();
  const isInside = Math.min(u, v) >= 0 && Math.max(u, v) < PARK_SIDE;
  if (entry?.kind === 'path') return isInside ? drawPath(entry, [u, v]) : undefined;
  const item = entry ? undefined : itemAt(px, py);
  const itemEntry = item && PARK.byCode.get(item.code);
  if (!itemEntry || itemEntry.kind === 'path') return;
  if (item.id === PARK.sel || isLostAt(itemEntry, [item.x, item.y])) return carry(item, itemEntry, from);
}

function itemAt(px: number, py: number) {
  const plot = plotAt(px, py);
  return plot && gridNow().get(keyOf(plot.x - PARK_START, plot.y - PARK_START));
}

/** Returns undefined on a building, where the finger moves the map instead. */
function drawPath(entry: ParkCatalogItem, start: Cell): Stroke | undefined {
  const grid = gridNow();
  const under = grid.get(keyOf(...start));
  if (under && !pkIsPath(under.code)) return;
  let path = firstCells(start);
  const drawn = (cells: Cell[]) => {
    hand.path = cells.filter((cell) => !grid.has(keyOf(...cell)));
    handMoved();
  };
  return {
    to(px, py) {
      const before = path;
      path = extendPath(path, ...cellUnder(px, py), PARK_SIDE);
      if (path.join() !== before.join() || !hand.path.length) drawn(path);
    },
    end() {
      const cells = hand.path;
      drawn([]);
      const [end] = cells.slice(-1);
      if (!end || !build(entry, cells)) return;
      showCost(end, entry.coins * cells.length);
      handChanged();
    },
    cancel: () => drawn([]),
  };
}

/** Connects a path to the gate if it starts nearby, unless the gate already has one. */
function firstCells(start: Cell): Cell[] {
  const far = ([u, v]: Cell) => Math.abs(u - start[0]) + Math.abs(v - start[1]);
  const [gate] = GATE.toSorted((one, other) => far(one) - far(other));
  const isMeant = gate && far(gate) <= BESIDE_GATE && !parkWays(PARK.view?.items ?? [], PARK.byCode).entry;
  return isMeant ? extendPath([gate], ...start, PARK_SIDE) : [start];
}

function carry(item: ParkItem, entry: ParkCatalogItem, from: Cell): Stroke {
  const middle = [item.x + Math.floor((entry.w - 1) / 2), item.y + Math.floor((entry.h - 1) / 2)] as const;
  const release = () => {
    hand.plan = null;
    handMoved();
  };
  return {
    to(px, py) {
      const [u, v] = cellUnder(px, py);
      hand.plan = planAt(
        entry,
        [middle[0] + Math.round(u - from[0]), middle[1] + Math.round(v - from[1])],
        item,
      );
      handMoved();
    },
    end() {
      const { plan } = hand;
      release();
      if (!plan) return;
      if (plan.fits) return void move(item, plan.at).then(handChanged);
      toast(`No room there for the ${entry.name}.`);
      sfx('bear');
    },
    cancel: release,
  };
}

/** Returns the position under a finger in cells, with fractions. */
function cellUnder(px: number, py: number): [u: number, v: number] {
  const { x, y } = plotUnder(px, py) ?? { x: 0, y: 0 };
  return [x - PARK_START, y - PARK_START];
}
