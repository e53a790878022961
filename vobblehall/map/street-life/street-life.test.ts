import { beforeEach, expect, test, vi } from 'vitest';
import type { PlotTile, TrafficRow } from '../../../records/city.ts';
import { isLand, isRoad } from '../../../records/plots.ts';
import type { Walker } from './walkers.ts';

type Point = readonly [x: number, y: number];
type Box = readonly [left: number, top: number, right: number, bottom: number];

/** Half the length of a fire truck, which is the longest vehicle, and half the width of a car, in plots. */
const LENGTH = 0.29;
const WIDTH = 0.1;
const KERB = 0.33;

beforeEach(() => {
  vi.resetModules();
  let seed = 1;
  vi.spyOn(Math, 'random').mockImplementation(() => {
    seed = (seed * 1103515245 + 12345) % 2 ** 31;
    return seed / 2 ** 31;
  });
});

/** A crowded city: 240 cars, many of them Downtown, and 310 people. */
async function openStreets() {
  const driving = await import('./driving.ts');
  const walking = await import('./walking.ts');
  const { cityCars, trafficInit } = await import('./cars.ts');
  const { citizens, walkersInit } = await import('./walkers.ts');
  const cars = trafficInit(cityCars(), players.map(carOf));
  const people = [...walkersInit([], cityOf(players)), ...citizens()];
  const moveOn = (steps: number) => {
    walking.walk(people, driving.drivenArms(cars), steps);
    driving.drive(cars, walking.walkedArms(people), steps);
  };
  return { ...driving, ...walking, cars, people, moveOn };
}

test('cars and people keep to their part of the street and never touch, for minutes', async () => {
  const { cars, people, moveOn, placeOf, wPos } = await openStreets();
  const distances = cars.map(() => 0);
  let before = cars.map(placeOf);
  const problems: unknown[] = [];
  for (let round = 0; round < 3000 && !problems.length; round++) {
    // The time between frames varies.
    moveOn(1 + (round % 3));
    // Often enough, as no car or person can pass through another in between.
    if (round % 4) continue;
    const boxes = cars.map((car): Box => {
      const [x, y] = placeOf(car);
      const [along, across] = car.h ? [LENGTH, WIDTH] : [WIDTH, LENGTH];
      return [x - along, y - across, x + along, y + across];
    });
    for (const [index, car] of cars.entries()) {
      const box = boxes[index] as Box;
      const moved = distance(placeOf(car), before[index] as Point);
      distances[index] = (distances[index] as number) + moved;
      const touched = boxes.findIndex((other, place) => place > index && touch(box, other));
      if (touched > 0) problems.push(['cars touch', car, cars[touched]]);
      if (!isInLane(placeOf(car), car.h, car.v)) problems.push(['out of its lane', car]);
      if (moved > 0.4 && isInCity(placeOf(car))) problems.push(['leaps', car]);
    }
    for (const person of people) {
      const [x, y] = wPos(person);
      if (isOnSidewalk(x, y)) continue;
      if (!isOnCrossing(x, y)) problems.push(['walks on the street', person]);
      if (boxes.some((box) => touch(box, [x, y, x, y]))) problems.push(['is run over', person]);
    }
    before = cars.map(placeOf);
  }
  expect(problems).toEqual([]);
  expect(Math.min(...distances)).toBeGreaterThan(25);
});

test('cars wait before a red light, and stay out of closed streets', async () => {
  const { isDriven } = await import('./driving.ts');
  isDriven.wrap('works', (isOpen) => (x, y) => (y !== 39 || x % 8 === 7) && isOpen(x, y));
  const { cars, moveOn, placeOf, v4Red } = await openStreets();
  for (let round = 0; round < 500; round++) moveOn(3);
  expect(cars.filter(({ h, l }) => h && l === 39)).toEqual([]);

  v4Red.wrap('lights', () => () => true);
  for (let round = 0; round < 600; round++) moveOn(3);
  const standing = cars.map(placeOf);
  moveOn(3);
  const distances = cars.map((car, index) => distance(placeOf(car), standing[index] as Point));
  expect(Math.max(...distances)).toBeLessThan(1e-6);
  const ends = cars.flatMap(({ h, l, p }) =>
    [p - LENGTH, p + LENGTH].map((end) => (h ? [end, l] : [l, end])),
  );
  expect(ends.filter(([x = 0, y = 0]) => isOnCrossing(x, y))).toEqual([]);
});

test('players and their cars are on the streets while they own a plot', async () => {
  const { trafficInit } = await import('./cars.ts');
  const { walkersInit } = await import('./walkers.ts');
  const row = { handle: '@ada', model: 'taxi', skin: null, kind: 'car', x: 20, y: 20 } as const;
  const cars = trafficInit([], [row, { ...row, model: 'yacht', kind: 'boat' }, { ...row, handle: '@bob' }]);
  expect(cars).toMatchObject([{ who: '@ada', m: 'taxi' }, { who: '@bob' }]);
  const [taxi] = cars;
  expect(trafficInit(cars, [{ ...row, skin: 'car_gold' }])).toEqual([taxi]);
  expect(taxi).toMatchObject({ s: 'car_gold' });
  expect(trafficInit([], players.map(carOf))).toHaveLength(60);

  const ada = { x: 20, y: 20, handle: '@ada' };
  const [walker] = walkersInit([], { '20,20': ada, '110,110': { x: 110, y: 110, handle: '@islander' } });
  expect(walkersInit([walker as Walker], { '20,20': ada, '60,9': { x: 60, y: 9, handle: '@bob' } })).toEqual([
    walker,
    expect.objectContaining({ who: '@bob' }),
  ]);
});

test('players who meet stop for a chat', async () => {
  const { startChats } = await import('./chats.ts');
  const walker = { who: '@ada', h: true, l: 6.58, v: 0.01, ph: 1, pause: 0, bub: null };
  const [ada, bob, cem] = [3, 3.5, 5].map((p): Walker => ({ ...walker, p })) as [Walker, Walker, Walker];
  for (let moment = 20_000; !ada.bub; moment += 700) startChats([ada, bob, cem], moment);
  const { from, until } = ada.bub;
  expect([ada.pause, bob.pause, cem.pause]).toEqual([until, until, 0]);
  expect(bob.bub).toMatchObject({ from: from + 700, until: until - 600 });
});

test.each([0, 1, 2, 3])('a tap on a player opens their profile, on the map turned %i times', async (turn) => {
  const { ZEZO } = await import('../state.ts');
  const { GP, GR } = await import('../view/projection.ts');
  const { mapTap } = await import('../controls/tap.ts');
  const { install, personAt } = await import('./walker-tap.ts');
  install();
  Object.assign(GR, { r: turn, up: true });
  const ada: Walker = { who: '@ada', h: true, l: 38.58, p: 36, v: 0.01, ph: 0, pause: 0, bub: null };
  Object.assign(ZEZO, { cam: { x: 0, y: 0 }, zoom: 1, walkers: [ada] });
  const [x, y] = GP(36, 38.58);
  mapTap(x + 20, y - 8);
  expect(ZEZO.profileOf).toBeUndefined();
  mapTap(x + 2, y - 12);
  expect(ZEZO.profileOf).toBe('@ada');
  ZEZO.moving = { x: 1, y: 1 };
  expect(personAt([ada], x + 2, y - 12), 'while a building is being moved').toBeUndefined();
  ZEZO.moving = null;

  // Among towers, the tap hits the one in front of her.
  const towers = [35, 36, 37].flatMap((x) => [38, 40].map((y) => ({ x, y, handle: '@bob', item: 'palace' })));
  Object.assign(ZEZO, { map: Object.fromEntries(towers.map((tower) => [`${tower.x},${tower.y}`, tower])) });
  ZEZO.profileOf = '';
  mapTap(x + 2, y - 12);
  expect(ZEZO.profileOf).toBe('');
});

const players = Array.from({ length: 130 }, (_, index) => `@p${index}`);

function cityOf(owners: string[]) {
  const free = Array.from({ length: 80 * 64 }, (_, index) => [Math.floor(index / 80), index % 80] as const)
    .filter(([x, y]) => isLand(x, y))
    .sort((one, other) => distance(one, [35, 35]) - distance(other, [35, 35]));
  const plots = owners.map((handle, index): [string, PlotTile] => {
    const [x, y] = free[index < 60 ? index : index * 25] as Point;
    return [`${x},${y}`, { x, y, handle }];
  });
  return Object.fromEntries(plots);
}

function carOf(handle: string, index: number): TrafficRow {
  return { handle, model: 'sedan', skin: null, kind: 'car', x: 32 + (index % 7), y: 32 + (index % 5) };
}

function distance([x, y]: Point, [otherX, otherY]: Point) {
  return Math.hypot(x - otherX, y - otherY);
}

function touch([left, top, right, bottom]: Box, [otherLeft, otherTop, otherRight, otherBottom]: Box) {
  return left < otherRight && right > otherLeft && top < otherBottom && bottom > otherTop;
}

function isInCity([x, y]: Point) {
  return x > -0.5 && y > -0.5 && y < 79.5;
}

/** Whether a car is on the asphalt, and on the right-hand side of its street between crossings. */
function isInLane([x, y]: Point, isAlongX: boolean, speed: number) {
  const plot = [Math.round(x), Math.round(y)] as const;
  if (!isInCity([x, y])) return true;
  if (!isRoad(...plot)) return false;
  if (isOnCrossing(x, y)) return true;
  const right = isAlongX ? (y - plot[1]) * Math.sign(speed) : (plot[0] - x) * Math.sign(speed);
  return right > WIDTH && right + WIDTH < KERB;
}

function isOnSidewalk(x: number, y: number) {
  const plot = [Math.round(x), Math.round(y)] as const;
  const away = Math.abs(plot[0] % 8 === 7 ? x - plot[0] : y - plot[1]);
  return isRoad(...plot) && !isOnCrossing(x, y) && away > KERB;
}

function isOnCrossing(x: number, y: number) {
  return Math.round(x) % 8 === 7 && Math.round(y) % 8 === 7;
}
