import { itmDraw } from '../../../map/pictures/item-pictures.ts';
import { spot } from '../../../map/shapes/paint.ts';
import { person } from '../../../map/street-life/person.ts';
import { STREETS } from './known.ts';

const SIZE = 11;

/** Pets hop along beside their owners, wherever these walk. */
export function install() {
  person.after('pets', (surface, x, y, { name, ph }) => {
    const pet = name && STREETS.pets[name.toLowerCase()];
    if (!pet) return;
    const hop = 1.8 * Math.abs(Math.sin(1.3 * ph));
    const [left, top] = [x + 8, y + 2];
    spot(surface, 'rgba(20,14,30,.28)', left, top, 4, 1.5);
    itmDraw(surface, pet.code, left, top + 0.6 - hop, SIZE);
  });
}
