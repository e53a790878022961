/*
 * Shows on the map what building would do: the planned and the suggested object, the path being
 * drawn, the selection, and a hint for the first path. `drawPreview` reads the shared `hand` in
 * each frame and changes nothing in it. `isOnAdvice` answers whether a cell belongs to the
 * suggestion, by drawing the same picture onto a single pixel, so it agrees with what the player
 * sees.
 */
import { type Cell, cellsOf, type Footprint } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { GATE } from '../../../../../records/worlds/zire-vivi/ways.ts';
import { newSurface, type Surface } from '../../../../map/shapes/paint.ts';
import { addDiamond } from '../../../../map/shapes/plot-shape.ts';
import { mRot } from '../../../../map/view/turns.ts';
import type { View } from '../../../../map/view/view.ts';
import { drawEntry } from '../drawing.ts';
import { drawStone } from '../land/stones.ts';
import { onGround, pkP, pkR } from '../places.ts';
import { PARK, pkSelItem, ZIRE_VIVI } from '../state.ts';
import { hand, type Plan, toolInHand } from './hand.ts';

const FREE_COLOUR = '#4ee08a';
const TAKEN_COLOUR = '#ff5a52';
const PATH_COLOUR = '#ffe9b8';
const SELECTED = '#ffd23f';
/** Pixels with a lower alpha are only shadows. */
const MIN_ALPHA = 127;
/** The length of the suggested first path, in cells. */
const FIRST_STEPS = 6;

/** Previews what the player builds, and marks the selected object. */
export function drawPreview(surface: Surface, { seconds }: View) {
  const { plan, advice, path } = hand;
  const selected = pkSelItem();
  const glow = 0.5 + 0.5 * Math.sin(4 * seconds);
  // A plan hides the selection's mark, so only the planned place is highlighted.
  if (selected && !plan) {
    const { item, entry } = selected;
    mark(surface, cellsOf(item, entry), SELECTED, 0.12 + 0.14 * glow);
  }
  // The set keeps an object that is both advice and plan from being drawn twice. The plan comes
  // last and so lies on top.
  for (const ghost of new Set([advice, plan])) {
    if (!ghost) continue;
    const { entry, at, fits } = ghost;
    mark(surface, footprint(entry, at), fits ? FREE_COLOUR : TAKEN_COLOUR, 0.35 + 0.25 * glow);
    // Without room, only the coloured cells appear and not the picture.
    if (fits) drawAbove(surface, ghost);
  }
  if (path.length) drawPath(surface, path);
  else if (toolInHand()?.kind === 'path' && !hasPath()) showFirstSteps(surface, seconds);

  function drawAbove(onto: Surface, plan: Plan) {
    onto.save();
    onto.globalAlpha = 0.6;
    drawPlan(onto, plan);
    onto.restore();
  }
}

function drawPlan(surface: Surface, { entry, at: [u, v] }: Plan) {
  // Pictures are placed by the middle of the footprint: a width of 3 adds 1 to u, a width of 2
  // adds 0.5.
  drawEntry(surface, entry, ...pkP(u + (entry.w - 1) / 2, v + (entry.h - 1) / 2));
}

/** The last result, as every mouse move asks for it. */
let last: { advice: Plan; plot: string; isOn: boolean } | undefined;

/** Whether a tap on a cell means the suggested object, whose picture may hide the cell. */
export function isOnAdvice(cell: Cell) {
  const { advice } = hand;
  if (!advice) return false;
  // The rotation is part of the key because turning the map changes which cells the picture hides.
  const plot = `${cell} ${mRot(ZIRE_VIVI)}`;
  // Advice is compared by identity, so a new suggestion must be a new object; changing the old one
  // in place would leave a stale answer here.
  if (last?.advice !== advice || last.plot !== plot) last = { advice, plot, isOn: covers(advice, cell) };
  return last.isOn;
}

function covers(advice: Plan, [u, v]: Cell) {
  // The footprint counts even where the picture is transparent, and checking it first avoids
  // drawing.
  if (footprint(advice.entry, advice.at).some(([x, y]) => x === u && y === v)) return true;
  const point = newSurface(1, 1);
  const [x, y] = pkP(u, v);
  // Moves the middle of the cell onto the only pixel, whose alpha then tells whether the picture
  // covers it.
  point.translate(-x, -y);
  drawPlan(point, advice);
  return (point.getImageData(0, 0, 1, 1).data[3] ?? 0) > MIN_ALPHA;
}

function drawPath(surface: Surface, path: readonly Cell[]) {
  onGround(surface, () => {
    for (const [u, v] of path) drawStone(surface, PARK.tool ?? '', ...pkR(u, v));
  });
}

function footprint(size: Footprint, [x, y]: Cell) {
  return cellsOf({ x, y }, size);
}

function mark(surface: Surface, cells: readonly Cell[], colour: string, strength: number) {
  surface.save();
  surface.beginPath();
  for (const [u, v] of cells) addDiamond(surface, ...pkP(u, v), 0.94);
  surface.fillStyle = colour;
  surface.globalAlpha = strength;
  surface.fill();
  // The fill is faint and pulses, but the outline is drawn at full strength.
  surface.globalAlpha = 1;
  surface.strokeStyle = colour;
  surface.lineWidth = 1.5;
  surface.stroke();
  surface.restore();
}

/**
 * Only gate cells count, so objects elsewhere don't end the hint. Without a loaded park the result
 * is undefined, which counts as no.
 */
function hasPath() {
  return PARK.view?.items.some(({ x, y }) => GATE.some(([u, v]) => u === x && v === y));
}

/** Lights up cells from the gate one by one, to suggest a first path. */
function showFirstSteps(surface: Surface, seconds: number) {
  const [[u, v]] = GATE as [Cell];
  // Advances 5 cells a second through a cycle of 10, so it repeats every 2 seconds. All six cells
  // are lit from 5 to 9, which holds the whole path for a second before it starts over.
  const lit = Math.floor(5 * seconds) % (FIRST_STEPS + 4);
  for (let step = 0; step < FIRST_STEPS; step++)
    mark(surface, [[u, v - step]], PATH_COLOUR, step <= lit ? 0.7 : 0.2);
}
