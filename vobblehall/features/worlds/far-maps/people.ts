import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { person } from '../../../map/street-life/person.ts';
import { facingOf, moverAt } from './places.ts';
import { placeAround, type Round } from './streets.ts';

/** The speed in cells a second, and the length of a stride in cells. */
const SPEED = 0.22;
const STRIDE = 0.27;
const CLOTHES = ['#3b82f6', '#e84142', '#f5c542', '#2fbf71', '#a259ff', '#ffffff', '#ff9f43'];

/** Returns `each` people for every route. Half of them walk in the other direction. */
export function peopleAround(rounds: readonly Round[], each: number, seconds: number): Moving[] {
  return rounds.flatMap((round, route) =>
    Array.from({ length: each }, (_, index) => {
      const number = each * route + index;
      const back = number % 2 ? -1 : 1;
      const distance = back * SPEED * seconds + hsh(number, 4) / 9;
      const { u, v, du, dv } = placeAround(round, distance, 0.38 + hsh(4, number) / 12000);
      const figure = {
        key: `guest ${number}`,
        facing: facingOf(back * du, back * dv),
        ph: ((SPEED * seconds + number) / STRIDE) * 2 * Math.PI,
        colour: CLOTHES[number % CLOTHES.length] as string,
      };
      return moverAt([u, v], (surface, x, y) => person(surface, x, y, figure), { nearer: 0.2 });
    }),
  );
}
