import { clockNow } from '../clock.ts';
import { lamplight } from '../light/evening.ts';
import { glowImg, shine } from '../light/glow.ts';
import { sprSkin } from '../pictures/skins.ts';
import { drawCarShape } from '../shapes/car.ts';
import { newSurface, type Surface } from '../shapes/paint.ts';
import { grDir } from '../view/projection.ts';
import { type LaneCar, placeOf } from './driving.ts';
import { ahead, facingOf, headingOf } from './lanes.ts';

/** The size of cars relative to their sprites. */
export const CARS = 1.05;
/** The height of the flashing lights on emergency vehicles, in pixels. */
const BEACONS = new Map([
  ['police', 10],
  ['ambulance', 13],
  ['firetruck', 13],
]);

/** Draws a car without its lights. */
export function drawCar(surface: Surface, car: LaneCar, x: number, y: number) {
  const facing = grDir(facingOf(car));
  surface.globalAlpha = presence(car);
  if (!sprSkin(surface, `car_${car.m}_${facing}`, car.s, x, y, CARS))
    drawCarShape(surface, x, y, car.c, facing.endsWith('x'));
  surface.globalAlpha = 1;
}

/** The opacity of a car. Cars fade out where the streets leave the map. */
export function presence({ p }: LaneCar) {
  return Math.max(0, Math.min(1, (p + 0.5) / 0.6));
}

/** Where a car's headlights shine on the street. */
export function litBy(car: LaneCar) {
  return ahead(...placeOf(car), headingOf(car), 0.42);
}

/** Shrinks less than the car when zooming out, so that the city sparkles. */
export function drawHeadlights(surface: Surface, car: LaneCar, x: number, y: number) {
  const size = Math.min(2, Math.max(1, 0.9 / surface.getTransform().a));
  const strength = 0.45 * size * lamplight() * presence(car);
  shine(surface, pool(grDir(facingOf(car)).endsWith('x')), strength, x, y, 46 * size, 23 * size);
}

const pools = new Map<boolean, HTMLCanvasElement>();

/** A round light on the ground, stretched along the street. */
function pool(isAlongX: boolean) {
  const cached = pools.get(isAlongX);
  if (cached) return cached;
  const surface = newSurface(64, 32);
  const [width, height] = isAlongX ? [64, 36] : [36, 64];
  surface.transform(0.5, 0.25, -0.5, 0.25, 32, 16);
  surface.drawImage(glowImg(255, 208, 130), -width / 2, -height / 2, width, height);
  pools.set(isAlongX, surface.canvas);
  return surface.canvas;
}

export function hasBeacon({ m }: LaneCar) {
  return BEACONS.has(m);
}

export function drawBeacon(surface: Surface, car: LaneCar, x: number, y: number) {
  const top = y - (BEACONS.get(car.m) ?? 0);
  const strength = 0.85 * presence(car);
  const isBlue = Math.floor(clockNow() / 180) % 2;
  if (isBlue) shine(surface, glowImg(70, 120, 255), strength, x + 2.2, top, 14, 14);
  else shine(surface, glowImg(255, 60, 60), strength, x - 2.2, top, 14, 14);
}
