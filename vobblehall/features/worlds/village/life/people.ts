import { FIELDS, villageLanes, villageSquares, vPaths } from '../../../../../records/worlds/village/land.ts';
import { vLot } from '../../../../../records/worlds/village/layout.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { CUR } from '../../../../map/light/light.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { type Figure, person } from '../../../../map/street-life/person.ts';
import { facingOf, moverAt } from '../places.ts';
import { placeBackAndForth, type Route, type RoutePosition, routeAlong } from '../routes.ts';
import { VIL } from '../state.ts';
import { animal } from './animals.ts';

const VILLAGERS = 30;
/** Villagers who are outside at night. */
const NIGHT_VILLAGERS = 8;
/** The speed in cells a second, and the length of a stride in cells. */
const SPEED = 0.24;
const STRIDE = 0.27;
const CLOTHES = ['#3b82f6', '#e84142', '#f5c542', '#2fbf71', '#a259ff', '#ffffff', '#ff9f43'];

/** Lanes count twice, as most people are in the villages. */
const WALKING_ROUTES = [...villageLanes(), ...villageLanes(), ...vPaths()].map((path) => routeAlong([path]));
/** A row in each field, which a farmer walks along. */
const ROWS = FIELDS.map(([u, v, w, h], field) => {
  const row = v + ((3 * field + 2) % (h - 1)) + 0.5;
  return routeAlong([
    [
      [u, row],
      [u + w - 1, row],
    ],
  ]);
});
/** Around the fountain of Meadow End. */
const PLAYGROUND = { u: 55, v: 38, away: 0.95 };
const CHILDREN = 3;

/** Villagers on their way or at work, and owners in front of their homes. */
export function peopleOutside(seconds: number): Moving[] {
  const isLate = CUR.night > 0.7;
  return [
    ...upTo(isLate ? NIGHT_VILLAGERS : VILLAGERS).flatMap((index) => stroll(index, seconds)),
    ...(isLate
      ? []
      : [
          ...ROWS.map((row, field) => work(row, field, seconds)),
          ...upTo(CHILDREN).map((child) => play(child, seconds)),
        ]),
    ...customers(seconds),
    ...(VIL.d ?? []).flatMap(({ id, owner, mine }) => standing(id, owner, mine, seconds)),
  ];
}

function upTo(count: number) {
  return Array.from({ length: count }, (_, index) => index);
}

function walker({ u, v, du, dv }: RoutePosition, key: string, index: number, distance: number) {
  const colour = CLOTHES[index % CLOTHES.length] as string;
  return personAt({ u, v }, { key, facing: facingOf(du, dv), ph: (distance / STRIDE) * 2 * Math.PI, colour });
}

/** Every fifth villager has a dog. */
function stroll(index: number, seconds: number) {
  const journey = WALKING_ROUTES[index % WALKING_ROUTES.length] as Route;
  const distance = SPEED * seconds + (hsh(index, 4) / 1000) * 2 * journey.length;
  const aside = 0.1 + (hsh(4, index) % 20) / 100;
  const person = walker(placeBackAndForth(journey, distance, aside), `villager ${index}`, index, distance);
  if (index % 5) return [person];
  return [person, animal('an_dog', placeBackAndForth(journey, distance + 0.35, aside + 0.16), 2 * seconds)];
}

function work(row: Route, field: number, seconds: number) {
  const distance = 0.6 * SPEED * seconds + 3 * field;
  return walker(placeBackAndForth(row, distance), `farmer ${field}`, field, distance);
}

function play(child: number, seconds: number) {
  const { u, v, away } = PLAYGROUND;
  const angle = 0.8 * seconds + 0.9 * child + 0.3 * Math.sin(seconds + child);
  const [du, dv] = [-Math.sin(angle), Math.cos(angle)];
  const place = { u: u + away * Math.cos(angle), v: v + away * Math.sin(angle), du, dv };
  return walker(place, `child ${child}`, child, away * angle);
}

/** Two customers at each market stall. */
function customers(seconds: number) {
  const stalls = villageSquares.filter(({ code }) => code === 'v_stall');
  return stalls.flatMap(({ u, v, isMirrored }, stall) =>
    [0, 1].map((index) => {
      const along = 0.3 - 0.6 * index + 0.06 * Math.sin(0.4 * seconds + stall + 2 * index);
      const [du, dv] = isMirrored ? [0.72, along] : [along, 0.72];
      const facing = isMirrored ? facingOf(-1, 0) : facingOf(0, -1);
      const colour = CLOTHES[(stall + index) % CLOTHES.length] as string;
      return personAt({ u: u + du, v: v + dv }, { key: `customer ${stall} ${index}`, facing, ph: 0, colour });
    }),
  );
}

function personAt({ u, v }: Pick<RoutePosition, 'u' | 'v'>, figure: Figure) {
  return moverAt([u, v], (surface: Surface, x, y) => person(surface, x, y, figure), { nearer: 0.25 });
}

/** Owners look over their fence towards the lane. */
function standing(id: number, owner: string | null, isMe: boolean, seconds: number) {
  const lot = vLot(id);
  if (!owner || !lot) return [];
  const u = lot.hu - 0.62 + 0.2 * Math.sin(0.3 * seconds + id);
  const facing = facingOf(0, -lot.dir);
  return [
    personAt({ u, v: lot.cv + 1.05 * lot.dir }, { name: owner, isMe, facing, ph: 0, colour: '#e84142' }),
  ];
}
