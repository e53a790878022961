import type { Avatar } from '../../../../records/town.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { drawBody, type Figure, PERSON_SIZE, poseOf } from '../../../map/street-life/person.ts';
import { drawDressed } from '../../players/looks/dressed.ts';
import { type Face, numberOf } from './agent.ts';

const HOODIE = 2;
const SHADES = 2;

const clothes = new Map<string, Avatar>();

/** Draws an agent whose feet are on (x, y): in a hoodie of its colour and dark glasses, which players know it by. */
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
  const known = clothes.get(key + color);
  if (known) return known;
  const chance = numberOf(key);
  const look = {
    skin: chance % 6,
    hair: (chance >> 3) % 7,
    top: HOODIE,
    acc: SHADES,
    topc: color,
    legsc: '#1d1d24',
    shoec: '#ffffff',
  };
  const worn = { look };
  clothes.set(key + color, worn);
  return worn;
}
