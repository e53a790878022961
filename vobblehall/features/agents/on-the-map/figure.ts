import type { Avatar } from '../../../../records/town.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawBody, type Figure, PERSON_SIZE, poseOf } from '../../../map/street-life/person.ts';
import { drawDressed } from '../../players/looks/dressed.ts';
import { type Face, numberOf } from './agent.ts';

const HOODIE = 2;
const SHADES = 2;

/** The looks of agents. There are only a few, as each is painted for every colour and pose. */
const PEOPLE = [
  { skin: 1, hair: 1 },
  { skin: 4, hair: 5 },
  { skin: 2, hair: 2, hairc: '#8b5a2b' },
];

const clothes = new Map<string, Avatar>();

/** Draws an agent in a hoodie and dark glasses. Its feet are at (x, y). */
export function drawAgent(
  surface: Surface,
  x: number,
  y: number,
  { key, color }: Face,
  step: Pick<Figure, 'facing' | 'ph'>,
) {
  const figure = { ...step, key: `agent ${key}`, colour: color };
  if (!drawDressed(surface, clothesOf(key, color), poseOf(figure), x, y, PERSON_SIZE))
    drawBody(surface, x, y, figure);
}

function clothesOf(key: string, color: string) {
  const person = numberOf(key) % PEOPLE.length;
  const cached = clothes.get(color + person);
  if (cached) return cached;
  const dress = { top: HOODIE, acc: SHADES, topc: color, legsc: '#1d1d24', shoec: '#ffffff' };
  const worn = { look: { ...PEOPLE[person], ...dress } };
  clothes.set(color + person, worn);
  return worn;
}
