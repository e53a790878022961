import { $ } from '../../shared/elements.ts';
import { collectMoving } from '../buildings/standing-order.ts';
import { startWithSnapshot } from '../buildings/zoom-snapshot.ts';
import { drawCachedGround, freeGround } from '../ground/cached-ground.ts';
import { clearLabels } from '../labels/labels.ts';
import { miniMap } from '../labels/mini-map.ts';
import { CUR, envUpdate, inLight } from '../light/light.ts';
import { weatherHere } from '../light/weather.ts';
import { ownLight, wxChip } from '../light/weather-chip.ts';
import { attempt, attemptEach } from '../pictures/attempt.ts';
import { startFrame } from '../pictures/between-frames.ts';
import { picturesChanged } from '../pictures/cached-sprites.ts';
import { clearChunks, invalidatePictures } from '../pictures/chunk-cache.ts';
import { areSpritesNear, freeUnusedPages, sprTick } from '../pictures/sprites.ts';
import type { Surface } from '../shapes/paint.ts';
import { drawSky, worldArrived, zezoDraw } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { GR, grR, lyingDown, onTheGround } from '../view/projection.ts';
import { isOffScreen, type Screen, screen, sharpnessNow, surfaceOf } from '../view/screen.ts';
import { type View, viewOf } from '../view/view.ts';
import {
  GROUND,
  HIGHWAY,
  type Layer,
  ON_THE_GROUND,
  OVER_WORLDS,
  SKY,
  UPRIGHT,
  WEATHER,
  WORLDS,
  type World,
} from './layers.ts';

/** Whether a frame was drawn. Names, traffic and clouds wait for the second frame, to speed up the first one. */
let hasDrawnFrame = false;

export function install() {
  zezoDraw.fill('frame', () => {
    const target = screen();
    if (target && ZEZO.cam && !areSpritesNear()) zezoDraw0(target, ZEZO.cam);
  });
  worldArrived.after('pictures of other worlds', () => {
    clearChunks();
    freeUnusedPages();
    freeGround();
  });
  ownLight.fill('other worlds', () => WORLDS.get(ZEZO.world)?.light);
  weatherHere.wrap('other worlds', (same) => (city) => (WORLDS.get(ZEZO.world)?.weather ?? same)(city));
  worldArrived.after('weather of other worlds', wxChip);
  picturesChanged.after('chunks', invalidatePictures);
  drawSky.fill('frame', () => {
    const target = screen();
    if (!target || !ZEZO.cam) return;
    const view = viewOf(target, ZEZO.cam, target.canvas.width / target.width);
    drawOver(surfaceOf(target.canvas), view);
  });
}

function zezoDraw0(target: Screen, cam: Plot) {
  startFrame();
  envUpdate();
  sprTick();
  clearLabels();
  // Drops moving objects of another world.
  collectMoving();
  GR.r = grR();
  const view = viewOf(target, cam, sharpnessNow());
  const surface = prepare(target, view.sharpness);
  const world = WORLDS.get(ZEZO.world);
  if (world) inLight(world.light ?? CUR, () => drawWorld(surface, view, cam, world));
  else drawCity(surface, view, cam);
  // The sky stays in place while the larger picture of a drag moves.
  if (hasDrawnFrame && !isOffScreen()) drawOver(surface, view);
  hasDrawnFrame = true;
}

function drawOver(surface: Surface, view: View) {
  const world = WORLDS.get(ZEZO.world);
  useScreenPixels(surface, view);
  inLight(world?.light ?? CUR, () => drawLayers(surface, view, SKY));
  if (!world || world.falling) inLight(world?.light ?? CUR, () => drawLayers(surface, view, WEATHER));
}

function drawWorld(surface: Surface, view: View, cam: Plot, { map }: World) {
  GR.up = true;
  useWorldPixels(surface, view, cam);
  drawLayers(surface, view, { map });
  attemptEach(surface, 'something that moves', collectMoving(), ({ draw }) => draw(surface));
  drawLayers(surface, view, OVER_WORLDS);
}

/** Leaves `GR.up` set, for calculations between frames. */
function drawCity(surface: Surface, view: View, cam: Plot) {
  useWorldPixels(surface, view, cam);
  if (!startWithSnapshot(surface, drawOnGround)) drawOnGround(surface, view);
  drawLayers(surface, view, hasDrawnFrame ? UPRIGHT : { standing: UPRIGHT.standing });
  if (!hasDrawnFrame) return;
  const small = $<HTMLCanvasElement>('cmini');
  if (small) attempt(surface, 'the mini-map', () => miniMap(small));
}

/** Draws the ground of the main city, everything on it, and the highway beside it. */
function drawOnGround(surface: Surface, view: View) {
  GR.up = true;
  const drawGroundLayers = (onto: Surface) => drawLayers(onto, view, GROUND);
  if (!hasDrawnFrame) {
    onTheGround(surface, () => drawGroundLayers(surface));
    return;
  }
  attempt(surface, 'the ground', () => lyingDown(() => drawCachedGround(surface, view, drawGroundLayers)));
  onTheGround(surface, () => drawLayers(surface, view, ON_THE_GROUND));
  drawLayers(surface, view, HIGHWAY);
}

/** Sets the unit to a world pixel. Rounds the offset, so that pictures are copied without smoothing. */
function useWorldPixels(surface: Surface, { zoom, sharpness }: View, { x, y }: Plot) {
  const scale = zoom * sharpness;
  surface.setTransform(scale, 0, 0, scale, Math.round(x * sharpness), Math.round(y * sharpness));
}

function useScreenPixels(surface: Surface, { sharpness }: View) {
  surface.setTransform(sharpness, 0, 0, sharpness, 0, 0);
}

function drawLayers(surface: Surface, view: View, layers: Record<string, Layer>) {
  for (const name in layers) attempt(surface, name, () => layers[name]?.(surface, view));
}

function prepare({ canvas, width, height }: Screen, sharpness: number) {
  const across = Math.round(width * sharpness);
  const down = Math.round(height * sharpness);
  if (canvas.width !== across) canvas.width = across;
  if (canvas.height !== down) canvas.height = down;
  const surface = surfaceOf(canvas);
  // Pictures that have to be sharp already fit the screen.
  surface.imageSmoothingQuality = 'low';
  return surface;
}
