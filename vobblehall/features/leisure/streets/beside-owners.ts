import { itmDraw } from '../../../map/pictures/item-pictures.ts';
import { spot } from '../../../map/shapes/paint.ts';
import { person } from '../../../map/street-life/person.ts';
import { grDir } from '../../../map/view/projection.ts';
import { STREETS } from './known.ts';

const SIZE = 11;

/** So far from each other, in pixels. */
const APART = 8;

/** Pets hop along before or behind their owners, on the same sidewalk: on either side might be a wall. */
export function install() {
  person.after('pets', (surface, x, y, { name, ph, facing }) => {
    const pet = name && STREETS.pets[name.toLowerCase()];
    if (!pet) return;
    const hop = 1.8 * Math.abs(Math.sin(1.3 * ph));
    const [left, top] = [x + (grDir(facing).endsWith('x') ? APART : -APART), y + APART / 2];
    spot(surface, 'rgba(20,14,30,.28)', left, top, 4, 1.5);
    itmDraw(surface, pet.code, left, top + 0.6 - hop, SIZE);
  });
}
