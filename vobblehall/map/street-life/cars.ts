import type { TrafficRow } from '../../../records/city.ts';
import { randomBetween, randomItem } from '../../shared/chance.ts';
import { myKey } from '../plots/identity.ts';
import type { Plot } from '../state.ts';
import { isDriven, isRoomFor, type LaneCar, nextCrossing } from './driving.ts';
import { anyPlot, nearestSpot } from './lanes.ts';

/** Enough for some cars in every street of a normal view. */
const CITY_CARS = 120;
const MAX_PLAYER_CARS = 60;
const NPC = `
  hatch sedan taxi suv pickup police sports van sedan hatch
  delivery taxi lux firetruck ambulance garbage police flatbed sedan van`
  .trim()
  .split(/\s+/);
const PAINTS = ['#ff5d5e', '#f5c542', '#3ecf8e', '#9ec5ff', '#ffffff', '#a259ff'];

export function cityCars() {
  const cars: LaneCar[] = [];
  for (let index = 0; index < CITY_CARS; index++)
    setOut(cars, { m: NPC[index % NPC.length] as string }, randomBetween(0.012, 0.032), anyPlot());
  return cars;
}

/** Updates the players' cars. Existing ones drive on, and new ones start near their owner's plot. */
export function trafficInit(cars: LaneCar[], rows: readonly TrafficRow[]) {
  const sold = new Set(cars.filter(({ who }) => who));
  const isMine = ({ handle }: TrafficRow) => Number(handle.toLowerCase() === myKey());
  const playerCars = rows
    .filter(({ kind }) => kind === 'car')
    .sort((one, other) => isMine(other) - isMine(one));
  for (const { handle, model, skin, x, y } of playerCars.slice(0, MAX_PLAYER_CARS)) {
    const existing = [...sold].find(({ who, m }) => who === handle && m === model);
    if (existing) {
      sold.delete(existing);
      existing.s = skin;
    } else if (x !== null && y !== null)
      setOut(cars, { m: model, s: skin, who: handle }, randomBetween(0.012, 0.022), { x, y });
  }
  return cars.filter((car) => !sold.has(car));
}

/** Adds a car at the free position that is nearest to a plot. */
function setOut(cars: LaneCar[], { m, s, who }: Pick<LaneCar, 'm' | 's' | 'who'>, speed: number, near: Plot) {
  const v = randomItem([speed, -speed]);
  const spot = nearestSpot(near, ({ h, l, p }) => {
    const isOpen = h ? isDriven(p, l) : isDriven(l, p);
    return isOpen && isRoomFor({ h, l, p, v }, cars);
  });
  if (!spot) return;
  const car: LaneCar = { m, s, who, ...spot, v, c: randomItem(PAINTS), crossing: undefined };
  car.crossing = nextCrossing(car);
  cars.push(car);
}
