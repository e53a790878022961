import type { Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { CELL_HEIGHT, modelView } from '../models/model-view.ts';
import type { VoxelPicture } from '../models/picture.ts';
import { drawBackdrop, drawFrame } from './backdrops.ts';
import { cornersOf, type Hit, pickAt } from './picking.ts';
import { previewer } from './preview.ts';
import { isAtNight, type ModelWork } from './work.ts';

export interface Look {
  rot: number;
  night: boolean;
}

/** Free cells above a model, and the least visible height, in cells. */
const HEADROOM = 2;
const MIN_HEIGHT = 10;
const MARGIN = 0.94;
const PLOT = 8;

export function stageIn(wrap: HTMLElement, making: () => ModelWork, look: Look) {
  const canvas = el('canvas');
  canvas.tabIndex = 0;
  canvas.ariaLabel = 'Your model. Arrow keys point at it, and Enter uses the tool.';
  const surface = canvas.getContext('2d') as Surface;
  const waiting = el('span', 'strender', '✨ Rendering HD…');
  waiting.hidden = true;
  wrap.append(canvas, waiting);
  let picture: VoxelPicture | undefined;
  let marked: Hit | null = null;
  let height = MIN_HEIGHT;
  const preview = previewer(
    (latest) => {
      picture = latest;
      paint();
    },
    (isWorking) => {
      waiting.hidden = !isWorking;
    },
  );

  /** Returns the view of the model, and its position on the stage. */
  function place() {
    const { model } = making();
    const around = model.X + model.Y;
    const { width, height: high } = canvas;
    const tall = around / 2 + CELL_HEIGHT * height;
    const a = Math.floor(10 * Math.min((MARGIN * width) / around, (MARGIN * high) / tall)) / 10;
    const view = modelView(model, { a: Math.max(2, a), rot: look.rot, pad: 0 });
    const bottom = (high + tall * view.a) / 2;
    return {
      view,
      left: Math.round(width / 2 - view.O[0]),
      top: Math.round(bottom - view.O[1] - (around / 2) * view.a),
    };
  }

  /** Redraws the model. Call it after every change. */
  function refresh() {
    const { model, isByHand } = making();
    const last = model.d.findLastIndex(Boolean);
    const needed = Math.max(MIN_HEIGHT, Math.floor(last / (model.X * model.Y)) + 1 + HEADROOM);
    // While the player edits the model by hand, the visible height only grows.
    height = Math.min(model.Z, isByHand ? Math.max(height, needed) : needed);
    if (last < 0) {
      preview.stop();
      picture = undefined;
      return paint();
    }
    const { view } = place();
    const night = look.night || isAtNight(making());
    const options = { a: view.a, rot: look.rot, night, pad: 0 };
    preview.draw(making(), options, [view.width, view.height]);
  }

  function paint() {
    const { cat, bg, frame } = making();
    const { view, left, top } = place();
    const isArt = cat === 'art3d';
    drawBackdrop(surface, isArt && !look.night ? bg : look.night ? 'dusk' : 'day');
    surface.save();
    surface.translate(left, top);
    // Shows the cells of the ground where the player can build on it.
    const hasCells = Boolean(marked) || !picture;
    if (!isArt || hasCells) drawGround(surface, view, look, { hasCells, hasPlots: cat === 'building' });
    if (picture && Math.abs(picture.a - view.a) < 0.01) surface.drawImage(picture.cv, 0, 0);
    if (marked) outline(surface, cornersOf(marked, view));
    surface.restore();
    if (!isArt) return;
    const side = Math.min(canvas.width, canvas.height);
    drawFrame(surface, frame, (canvas.width - side) / 2, (canvas.height - side) / 2, side);
  }

  function hitAt(x: number, y: number) {
    const box = canvas.getBoundingClientRect();
    const { view, left, top } = place();
    const scale = canvas.width / box.width;
    return pickAt(making().model, view, (x - box.x) * scale - left, (y - box.y) * scale - top);
  }

  const sized = new ResizeObserver(() => {
    const sharpness = Math.min(2, devicePixelRatio || 1);
    Object.assign(canvas, {
      width: Math.max(1, Math.round(wrap.clientWidth * sharpness)),
      height: Math.max(1, Math.round(wrap.clientHeight * sharpness)),
    });
    paint();
    refresh();
  });
  sized.observe(wrap);

  return {
    canvas,
    refresh,
    hitAt,
    view: () => place().view,
    mark(hit: Hit | null) {
      marked = hit;
      paint();
    },
    close() {
      preview.stop();
      sized.disconnect();
    },
  };
}
export type Stage = ReturnType<typeof stageIn>;

function drawGround(
  surface: Surface,
  { a, O, VX, VY }: ReturnType<typeof modelView>,
  { night }: Look,
  { hasCells, hasPlots }: { hasCells: boolean; hasPlots: boolean },
) {
  const line = (x0: number, y0: number, x1: number, y1: number) => {
    for (const [x, y] of [
      [x0, y0],
      [x1, y1],
    ] as const)
      surface.lineTo(O[0] + (x - y) * a, O[1] + ((x + y) * a) / 2);
  };
  surface.beginPath();
  line(0, 0, VX, 0);
  line(VX, VY, 0, VY);
  surface.fillStyle = night ? 'rgb(80 110 160 / 0.25)' : 'rgb(255 255 255 / 0.55)';
  surface.fill();
  const grid = (step: number, width: number, colour: string) => {
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    for (let at = 0; at <= VX; at += step) {
      surface.beginPath();
      line(at, 0, at, VY);
      surface.stroke();
      surface.beginPath();
      line(0, at, VX, at);
      surface.stroke();
    }
  };
  if (hasCells) grid(1, 1, night ? 'rgb(255 255 255 / 0.08)' : 'rgb(40 60 90 / 0.12)');
  if (hasPlots) grid(PLOT, 2, night ? 'rgb(255 255 255 / 0.25)' : 'rgb(40 60 90 / 0.35)');
}

function outline(surface: Surface, corners: (readonly [number, number])[]) {
  surface.beginPath();
  for (const corner of corners) surface.lineTo(...corner);
  surface.closePath();
  surface.strokeStyle = '#fff';
  surface.lineWidth = 5;
  surface.stroke();
  surface.strokeStyle = '#d5363a';
  surface.lineWidth = 2.5;
  surface.stroke();
}
