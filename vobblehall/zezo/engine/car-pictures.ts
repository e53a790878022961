import { CN } from '../../../records/plots.ts';
import { clockNow } from './clock.ts';
import { type LaneCar, placeOf } from './driving.ts';
import { glowImg } from './glow.ts';
import { TH, TW } from './grid.ts';
import { ahead, facingOf, headingOf } from './lanes.ts';
import { CUR } from './light.ts';
import { GP, grDir } from './projection.ts';
import { drawCarShape } from './shapes/car.ts';
import type { Surface } from './shapes/paint.ts';
import { sprSkin } from './skins.ts';
import { ZEZO } from './state.ts';

/** How large cars are beside their pictures. */
const CARS = 1.05;
/** How high the blue light stands on those who may hurry, in pixels. */
const BEACONS = new Map([
  ['police', 10],
  ['ambulance', 13],
  ['firetruck', 13],
]);

/** Draws a car on (x, y) with its lights. */
export function drawCar(surface: Surface, car: LaneCar, x: number, y: number) {
  const facing = grDir(facingOf(car));
  surface.globalAlpha = presence(car);
  if (CUR.night > 0.3)
    drawHeadlights(surface, ...GP(...ahead(...placeOf(car), headingOf(car), 0.42)), facing);
  if (!sprSkin(surface, `car_${car.m}_${facing}`, car.s, x, y, CARS))
    drawCarShape(surface, x, y, car.c, facing.endsWith('x'));
  const beacon = ZEZO.zoom >= 0.45 && BEACONS.get(car.m);
  if (beacon) drawBeacon(surface, x, y - beacon);
  surface.globalAlpha = 1;
}

/** Cars fade where the streets leave the map. */
function presence({ p }: LaneCar) {
  return Math.max(0, Math.min(1, (Math.min(p, CN - 1 - p) + 0.5) / 0.6));
}

/** A pool of light on the street. It shrinks less than the car, so that the streets sparkle from afar. */
function drawHeadlights(surface: Surface, x: number, y: number, facing: string) {
  const size = Math.min(2, Math.max(1, 0.9 / ZEZO.zoom));
  const [along, across] = facing.endsWith('x') ? [0.36 * size, 0.2 * size] : [0.2 * size, 0.36 * size];
  surface.save();
  surface.transform(TW / 2, TH / 2, -TW / 2, TH / 2, x, y);
  shine(surface, glowImg(255, 208, 130), 0.45 * size * CUR.night, -along, -across, 2 * along, 2 * across);
  surface.restore();
}

/** Red and blue in turn. */
function drawBeacon(surface: Surface, x: number, y: number) {
  const isBlue = Math.floor(clockNow() / 180) % 2;
  if (isBlue) shine(surface, glowImg(70, 120, 255), 0.85, x - 4.8, y - 7, 14, 14);
  else shine(surface, glowImg(255, 60, 60), 0.85, x - 9.2, y - 7, 14, 14);
}

function shine(
  surface: Surface,
  light: CanvasImageSource,
  strength: number,
  x: number,
  y: number,
  width: number,
  height: number,
) {
  const { globalAlpha } = surface;
  surface.globalCompositeOperation = 'lighter';
  surface.globalAlpha = globalAlpha * strength;
  surface.drawImage(light, x, y, width, height);
  surface.globalCompositeOperation = 'source-over';
  surface.globalAlpha = globalAlpha;
}
