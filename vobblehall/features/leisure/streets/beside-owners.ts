import { itmDraw } from '../../../map/pictures/item-pictures.ts';
import { spot } from '../../../map/shapes/paint.ts';
import { person } from '../../../map/street-life/person.ts';
import { grDir } from '../../../map/view/projection.ts';
import { STREETS } from './street-data.ts';

const SIZE = 11;

/** Pixels between a pet and its owner. */
const OWNER_DISTANCE = 8;

/** Draws pets before or behind their owners on the pavement, as there may be walls on both sides. */
export function install() {
  person.after('pets', (surface, x, y, { name, ph, facing }) => {
    const pet = name && STREETS.pets[name.toLowerCase()];
    if (!pet) return;
    const hop = 1.8 * Math.abs(Math.sin(1.3 * ph));
    const [left, top] = [
      x + (grDir(facing).endsWith('x') ? OWNER_DISTANCE : -OWNER_DISTANCE),
      y + OWNER_DISTANCE / 2,
    ];
    spot(surface, 'rgba(20,14,30,.28)', left, top, 4, 1.5);
    itmDraw(surface, pet.code, left, top + 0.6 - hop, SIZE);
  });
}
