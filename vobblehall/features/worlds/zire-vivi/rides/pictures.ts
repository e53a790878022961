import { spr } from '../../../../map/pictures/sprite-drawing.ts';
import { addBook, askForPicture, readAtlas, SPR } from '../../../../map/pictures/sprites.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';

const START = 'ride_';
/** How many of a ride's eight pictures are shown in a second. */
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
const USUAL = 6;

let coming: Promise<void> | undefined;
let larger = 1;

/** For each frame: the list of all rides' pictures comes once, after the city's own. */
export function askForRides() {
  if (SPR.ok) coming ??= readBook();
  return coming;
}

async function readBook() {
  const atlas = await readAtlas('park');
  if (atlas) {
    larger = SPR.R / (atlas.R ?? SPR.R);
    addBook(atlas, START);
  } else coming = undefined;
}

/** Draws a picture from the rides' book; false until it has come. */
export function drawRide(surface: Surface, code: string, x: number, y: number) {
  askForPicture(START + code);
  return spr(surface, START + code, x, y, larger);
}

/** Whether a page shows a ride that doesn't move itself. */
export function showsStill(code: string, page: number) {
  return SPR.m.get(START + code)?.p === page;
}

/** The code of a ride's whole picture, or of its first one where it moves. */
export function rideStanding(code: string) {
  return START + (framesOf(code) ? `${code}_0` : code);
}

/** How many pictures the ride moves by; 0 stands still. */
export function framesOf(code: string) {
  const has = (frame: number) => SPR.m.has(`${START}${code}_${frame}`);
  if (!has(7)) return 0;
  return has(15) ? 16 : 8;
}

/** The picture that it shows now. Two rides alike don't go in step. */
export function frameAt(code: string, seconds: number, phase: number) {
  const frames = framesOf(code);
  const speed = ((SPEEDS.get(code) ?? USUAL) * frames) / 8;
  return `${code}_${Math.floor(speed * seconds + phase) % frames}`;
}
