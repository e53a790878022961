import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { addAtlas, readAtlas, requestPicture, SPR } from '../../../../map/pictures/sprites.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';

const RIDE_PREFIX = 'ride_';
/** Frames a second, for rides with eight frames. */
const SPEEDS = new Map([
  ['korlwheel', 4],
  ['korltower', 2.2],
  ['viplounge', 3],
  ['pirateship', 3.5],
  ['droptower', 2.5],
  ['obstower', 1.6],
  ['topspin', 4],
  ['ferris', 5],
  ['bumper', 5],
  ['octopus', 5],
  ['frisbee', 4],
]);
const DEFAULT_SPEED = 6;

let coming: Promise<void> | undefined;
let larger = 1;

/** Loads the atlas of rides once, after the city's own. Called in every frame. */
export function loadRides() {
  if (SPR.ok) coming ??= readBook();
  return coming;
}

async function readBook() {
  const atlas = await readAtlas('park');
  if (atlas) {
    larger = SPR.R / (atlas.R ?? SPR.R);
    addAtlas(atlas, RIDE_PREFIX);
  } else coming = undefined;
}

/** Draws a sprite from the atlas of rides. Returns false until it is loaded. */
export function drawRide(surface: Surface, code: string, x: number, y: number) {
  requestPicture(RIDE_PREFIX + code);
  return spr(surface, RIDE_PREFIX + code, x, y, larger);
}

/** Whether a page has the sprite of a ride without animation. */
export function showsStill(code: string, page: number) {
  return SPR.m.get(RIDE_PREFIX + code)?.p === page;
}

/** Returns the sprite of a ride, or its first frame. */
export function stillSprite(code: string) {
  return RIDE_PREFIX + (framesOf(code) ? `${code}_0` : code);
}

/** Returns the number of frames, or 0 without animation. */
export function framesOf(code: string) {
  const has = (frame: number) => SPR.m.has(`${RIDE_PREFIX}${code}_${frame}`);
  if (!has(7)) return 0;
  return has(15) ? 16 : 8;
}

/** Returns the current frame. `phase` keeps equal rides out of step. */
export function frameAt(code: string, seconds: number, phase: number) {
  const frames = framesOf(code);
  const speed = ((SPEEDS.get(code) ?? DEFAULT_SPEED) * frames) / 8;
  return `${code}_${Math.floor(speed * seconds + phase) % frames}`;
}
