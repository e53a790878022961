import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { lamplight } from '../../../../map/light/evening.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { sprDir } from '../../../../map/pictures/facings.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { View } from '../../../../map/view/view.ts';
import { randomBetween, randomItem } from '../../../../shared/chance.ts';
import { DIRECTIONS, streets, waysFrom } from '../land/streets.ts';
import { land } from '../places.ts';
import { keyOf, type Tile } from '../state.ts';
import { type Car, headingOf, placeOf } from './lanes.ts';

const MODELS = 'hatch sedan taxi suv van sedan pickup hatch bus delivery sports police'.split(' ');
const MAX_CARS = 150;
/** Street tiles per car. */
const TILES_PER_CAR = 4;
/** The minimum distance between the middles of two cars, in tiles. */
const MIN_DISTANCE = 0.72;
/** Seconds after which a waiting car is removed. */
const MAX_WAIT_SECONDS = 5;
const SIZE = 1.05;
const ALL_CARS_FROM_ZOOM = 0.55;

let cars: Car[] = [];
/** Cars by street tile, to find the next one ahead quickly. */
let onTile = new Map<string, Car[]>();

/** Moves all cars, and adjusts their number to the length of the streets. */
export function drive(seconds: number) {
  const { tiles, has } = streets();
  cars = cars.filter(({ tile, seen, isLeaving }) => has(...tile) && !(isLeaving && seen <= 0));
  const target = Math.min(MAX_CARS, Math.floor(tiles.length / TILES_PER_CAR));
  for (const car of cars.slice(target)) car.isLeaving = true;
  // Several attempts per frame, so that the streets fill up quickly.
  for (let tries = 0; tries < 4 && cars.length < target; tries++) addCar(tiles);
  onTile = new Map();
  for (const car of cars) arriveOn(car);
  for (const car of cars) {
    car.seen = Math.min(1, car.seen + (car.isLeaving ? -2 : 2) * seconds);
    moveCar(car, seconds);
  }
}

function addCar(tiles: readonly Tile[]) {
  const tile = randomItem(tiles);
  const exits = waysFrom(...tile);
  if (exits.length < 1 || exits.length > 2) return;
  const to = randomItem(exits);
  const car: Car = {
    code: `car_${randomItem(MODELS)}_`,
    tile,
    progress: 0.5,
    from: to,
    to,
    speed: randomBetween(0.75, 1.15),
    waits: 0,
    seen: 0,
    isLeaving: false,
  };
  if (cars.every((other) => distance(placeOf(car), placeOf(other)) > MIN_DISTANCE)) cars.push(car);
}

function moveCar(car: Car, seconds: number) {
  const step = car.speed * seconds;
  const isNext = car.progress + step >= 1;
  if (isBlocked(car) || (isNext && !mayEnter(car))) {
    car.waits += seconds;
    if (car.waits > MAX_WAIT_SECONDS) car.isLeaving = true;
    return;
  }
  car.waits = 0;
  car.progress += step;
  if (isNext) enterNext(car);
}

function nextTile({ tile: [x, y], to }: Car): Tile {
  const [dx, dy] = DIRECTIONS[to] as Tile;
  return [x + dx, y + dy];
}

function enterNext(car: Car) {
  car.tile = nextTile(car);
  car.progress -= 1;
  car.from = car.to;
  const back = (car.from + 2) % 4;
  const exits = waysFrom(...car.tile).filter((exit) => exit !== back);
  // Going straight is twice as likely as a turn. If there is another car on the tile, cars only go straight.
  const likely = exits.includes(car.from) ? [...exits, car.from] : exits;
  if (!on(car.tile).length || !exits.includes(car.from)) car.to = likely.length ? randomItem(likely) : back;
  arriveOn(car);
}

function arriveOn(car: Car) {
  onTile.set(keyOf(...car.tile), [...on(car.tile), car]);
}

function on(tile: Tile) {
  return onTile.get(keyOf(...tile)) ?? [];
}

/** Dead ends and crossings are for one car at a time, or for several that drive straight along the same street. */
function mayEnter(car: Car) {
  const next = nextTile(car);
  const exits = waysFrom(...next);
  const others = on(next);
  if (exits.length === 2 || !others.length) return true;
  return exits.includes(car.to) && others.every(({ from, to }) => from === to && (from - car.to) % 2 === 0);
}

/** Whether the next car in the same lane is too close. */
function isBlocked(car: Car) {
  const { tile, progress, from, to } = car;
  const isClose = (ahead: number) => ahead > 0 && ahead < MIN_DISTANCE;
  return (
    on(tile).some((other) => other.from === from && isClose(other.progress - progress)) ||
    on(nextTile(car)).some((other) => other.from === to && isClose(1 - progress + other.progress))
  );
}

function distance([x, y]: Tile, [u, v]: Tile) {
  return Math.hypot(u - x, v - y);
}

/** When zoomed out, every second car is enough. */
export function traffic({ zoom }: View): Moving[] {
  const { moverAt, facingOf, project } = land();
  return cars
    .filter((_, index) => zoom > ALL_CARS_FROM_ZOOM || index % 2)
    .map((car) => {
      const place = placeOf(car);
      const [dx, dy] = DIRECTIONS[headingOf(car)] as Tile;
      const draw = (surface: Surface, x: number, y: number) => {
        surface.globalAlpha = Math.max(0, car.seen);
        if (lamplight())
          shine(
            surface,
            glowImg(255, 208, 130),
            0.5 * lamplight(),
            ...project(place[0] + 0.5 * dx, place[1] + 0.5 * dy),
            44,
            22,
          );
        sprDir(surface, car.code, facingOf(dx, dy), x, y, SIZE);
        surface.globalAlpha = 1;
      };
      return moverAt(place, draw, { height: lamplight() ? 30 : 0 });
    });
}
