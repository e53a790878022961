import { type VoxelModel, vxNew, vxPal } from '../../../../../records/creations/voxels.ts';
import { newSurface, type Surface } from '../../../../map/shapes/paint.ts';
import { modelView, type ViewOptions } from '../model-view.ts';
import { pictureOf, type VoxelPicture, VXSM } from '../picture.ts';
import { type Rows, type Shot, sizeOf } from './rows.ts';
import { cancelOrders, order } from './workers.ts';

export interface SmoothOptions extends ViewOptions {
  /** How round the model becomes. */
  sm?: number;
  /** The oversampling on each side. */
  ss?: number;
  /** Whether the picture can wait. */
  isCalm?: boolean;
  onProgress?: (share: number) => void;
  onFailure?: () => void;
}

/** Pixels per request. Each takes a few hundredths of a second. */
const PIXELS_PER_REQUEST = 40_000;
let jobs = 0;

/** Draws a smooth model in web workers. `done` is never called after `cancel`. */
export function vxHDJob(model: VoxelModel, options: SmoothOptions, done: (picture: VoxelPicture) => void) {
  const { rot = 0, sm = VXSM.soft, ss = 1, night = false, shadow = true, isCalm = false } = options;
  const { og, ...view } = modelView(model, options);
  const shot: Shot = { view, ss, isNight: night, hasShadow: shadow };
  const [width, height] = sizeOf(shot);
  const job = ++jobs;
  const parts: { rows: Rows; from: number }[] = [];
  let drawn = 0;
  let isOver = false;

  function addRows(rows: Rows, from: number) {
    if (isOver) return;
    parts.push({ rows, from });
    drawn += rows.pixels.length / width / 4;
    options.onProgress?.(drawn / height);
    if (drawn < height) return;
    isOver = true;
    const surface = newSurface(view.width, view.height);
    lay(surface, parts, 'pixels', width, height);
    if (parts.some(({ rows: { glow } }) => glow)) drawGlow(surface, parts, width, height, night);
    done(pictureOf(surface, { ...view, og }, true));
  }

  function end() {
    isOver = true;
    cancelOrders(job);
  }

  const rows = Math.max(1, Math.floor(PIXELS_PER_REQUEST / width));
  const starts = Array.from({ length: Math.ceil(height / rows) }, (_, index) => index * rows);
  order(
    starts.map((from) => ({
      wanted: { job, model, rot, sm, shot, from, to: Math.min(height, from + rows) },
      isCalm,
      done: (rows) => addRows(rows, from),
      failed() {
        if (isOver) return;
        end();
        options.onFailure?.();
      },
    })),
  );
  return { cancel: end };
}

/** Warms up the workers with a small model, which halves the time of the first picture. */
export function warmUpWorkers() {
  const cube = vxNew(12, 12, 12);
  for (let cell = 0; cell < cube.d.length; cell++) cube.d[cell] = cell % 5 ? vxPal(cube, '#888888') : 0;
  vxHDJob(cube, { a: 16 }, () => {});
}

/** Returns the picture of `vxHDJob` as a promise. */
export function vxHDP(model: VoxelModel, options: SmoothOptions) {
  return new Promise<VoxelPicture>((resolve, reject) => {
    const onFailure = () => reject(new Error('The smooth picture was not drawn.'));
    vxHDJob(model, { ...options, onFailure }, resolve);
  });
}

type RowRanges = readonly { rows: Rows; from: number }[];

/** Shared by temporary pictures, as creating a canvas takes longer than drawing on it. */
const scratch = new Map<string, Surface>();

function scratchOf(name: 'whole' | 'small', width: number, height: number) {
  const surface = scratch.get(name) ?? newSurface(1, 1);
  scratch.set(name, surface);
  // Setting the size also clears the canvas.
  Object.assign(surface.canvas, { width, height });
  surface.imageSmoothingQuality = 'high';
  return surface;
}

/** Draws all rows, scaled to the size of the surface. */
function lay(onto: Surface, parts: RowRanges, kind: keyof Rows, width: number, height: number) {
  const { canvas } = onto;
  const isSame = canvas.width === width && canvas.height === height;
  const whole = isSame ? onto : scratchOf('whole', width, height);
  for (const { rows, from } of parts) {
    const pixels = rows[kind];
    if (pixels) whole.putImageData(new ImageData(pixels, width), 0, from);
  }
  if (isSame) return;
  onto.imageSmoothingQuality = 'high';
  onto.drawImage(whole.canvas, 0, 0, canvas.width, canvas.height);
}

/** Adds the glow of neon and lit windows beyond their edges, in two sizes. */
function drawGlow(surface: Surface, parts: RowRanges, width: number, height: number, isNight: boolean) {
  const { canvas } = surface;
  const strength = isNight ? 0.45 : 0.13;
  surface.globalCompositeOperation = 'lighter';
  for (const [softness, share] of [
    [6, 1],
    [14, 0.8],
  ] as const) {
    const across = Math.max(1, Math.round(canvas.width / softness));
    const small = scratchOf('small', across, Math.max(1, Math.round(canvas.height / softness)));
    lay(small, parts, 'glow', width, height);
    surface.globalAlpha = strength * share;
    surface.drawImage(small.canvas, 0, 0, canvas.width, canvas.height);
  }
  surface.globalAlpha = 1;
  surface.globalCompositeOperation = 'source-over';
}
