import { vLanes, vPaths } from '../../../../../records/village/land.ts';
import { vLot } from '../../../../../records/village/layout.ts';
import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { CUR } from '../../../../map/light/light.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { type Figure, person } from '../../../../map/street-life/person.ts';
import { facingOf } from '../places.ts';
import { VIL } from '../state.ts';
import { moverAt } from '../things.ts';
import { animal } from './animals.ts';
import { journeyAlong, type Place, placeToAndFro } from './journeys.ts';

const VILLAGERS = 30;
/** At night most of them are at home. */
const LATE = 8;
/** Cells a second, and how far a stride goes. */
const PACE = 0.24;
const STRIDE = 0.27;
const CLOTHES = ['#3b82f6', '#e84142', '#f5c542', '#2fbf71', '#a259ff', '#ffffff', '#ff9f43'];

/** Lanes first: most people are in the villages. */
const WAYS = [...vLanes(), ...vLanes(), ...vPaths()].map((way) => journeyAlong([way]));

/** Villagers on their way, some with a dog, and everybody who has a home, before their door. */
export function peopleOutside(seconds: number): Moving[] {
  const strollers = Array.from({ length: CUR.night > 0.7 ? LATE : VILLAGERS }, (_, index) =>
    stroll(index, seconds),
  );
  return [
    ...strollers.flat(),
    ...(VIL.d ?? []).flatMap(({ id, owner, mine }) => standing(id, owner, mine, seconds)),
  ];
}

function stroll(index: number, seconds: number) {
  const journey = WAYS[index % WAYS.length] as (typeof WAYS)[number];
  const way = PACE * seconds + (hsh(index, 4) / 1000) * 2 * journey.length;
  const aside = 0.1 + (hsh(4, index) % 20) / 100;
  const place = placeToAndFro(journey, way, aside);
  const figure = {
    key: `villager ${index}`,
    facing: facingOf(place.du, place.dv),
    ph: (way / STRIDE) * 2 * Math.PI,
    colour: CLOTHES[index % CLOTHES.length] as string,
  };
  const walker = somebody(place, figure);
  if (index % 5) return [walker];
  return [walker, animal('an_dog', placeToAndFro(journey, way + 0.35, aside + 0.16), 2 * seconds)];
}

function somebody({ u, v }: Pick<Place, 'u' | 'v'>, figure: Figure) {
  return moverAt([u, v], (surface: Surface, x, y) => person(surface, x, y, figure), { nearer: 0.25 });
}

/** They look over their fence towards the lane. */
function standing(id: number, owner: string | null, isMe: boolean, seconds: number) {
  const lot = vLot(id);
  if (!owner || !lot) return [];
  const u = lot.hu - 0.62 + 0.2 * Math.sin(0.3 * seconds + id);
  const facing = facingOf(0, -lot.dir);
  return [
    somebody({ u, v: lot.cv + 1.05 * lot.dir }, { name: owner, isMe, facing, ph: 0, colour: '#e84142' }),
  ];
}
