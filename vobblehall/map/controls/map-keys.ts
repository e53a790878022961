import { isKeyFor } from '../../core/page/keys.ts';
import { $ } from '../../shared/elements.ts';
import { ON_THE_GROUND } from '../frame/layers.ts';
import { TH, TW } from '../plots/grid.ts';
import { diamond } from '../shapes/plot-shape.ts';
import { worldArrived } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv, onCanvas, plotUnder, toTile, zezoFocus } from '../view/camera.ts';
import { plotTap } from './tap.ts';

/** The direction of each arrow on the screen, in half plots. */
const ARROW_DIRECTIONS: Record<string, readonly [across: number, down: number]> = {
  ArrowUp: [1, -1],
  ArrowRight: [1, 1],
  ArrowDown: [-1, 1],
  ArrowLeft: [-1, -1],
};

/** The maximum number of plots that one press moves. */
const MAX_STEPS = 12;

let reached: Plot | null = null;

/** Arrow keys move from plot to plot. Enter selects one, and focuses its card. */
export function install() {
  const canvas = cv();
  if (!canvas) return;
  canvas.tabIndex = 0;
  canvas.addEventListener('keydown', (event) => {
    if (!isKeyFor('zezo', event)) return;
    const direction = ARROW_DIRECTIONS[event.key];
    if (direction) go(canvas, ...direction);
    else if (event.key === 'Enter' && reached) {
      plotTap(reached);
      const card = $('ctile');
      if (card) card.tabIndex = -1;
      card?.focus();
    } else return;
    event.preventDefault();
  });
  worldArrived.after('map by keys', () => {
    reached = null;
  });
  ON_THE_GROUND.marks.after('plot reached by keys', (surface) => {
    if (!reached || !canvas.matches(':focus-visible')) return;
    diamond(surface, ...middleOf(reached), 1.04);
    surface.strokeStyle = '#fff';
    surface.lineWidth = 3;
    surface.stroke();
  });
}

function go(canvas: HTMLCanvasElement, across: number, down: number) {
  const from = reached ?? ZEZO.sel ?? plotUnder(canvas.clientWidth / 2, canvas.clientHeight / 2);
  const next = from && nextTo(from, across, down);
  if (!next) return;
  reached = next;
  // Other worlds mark it like the plot under the mouse.
  if (ZEZO.world) ZEZO.hover = reached;
  const { x: px, y: py } = onCanvas(reached.x, reached.y) ?? { x: 0, y: 0 };
  const isSeen = px > 60 && py > 60 && px < canvas.clientWidth - 60 && py < canvas.clientHeight - 60;
  if (!isSeen) zezoFocus(reached.x, reached.y);
}

/** In other worlds, there are streets and meadows between the plots, which can't be tapped. */
function nextTo(from: Plot, across: number, down: number) {
  const { x, y } = onCanvas(from.x, from.y) ?? { x: 0, y: 0 };
  for (let step = 1; step <= MAX_STEPS; step++) {
    const distance = (step * ZEZO.zoom) / 2;
    const next = toTile(x + across * TW * distance, y + down * TH * distance);
    if (next) return next;
  }
  return null;
}

function middleOf({ x, y }: Plot) {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2] as const;
}
