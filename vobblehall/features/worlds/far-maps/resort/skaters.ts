import type { Moving } from '../../../../map/buildings/moving-layer.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { person } from '../../../../map/street-life/person.ts';
import { facingOf, moverAt } from '../places.ts';
import { onIce } from './lake.ts';

const SKATERS = 14;

export function skaters(seconds: number): Moving[] {
  return Array.from({ length: SKATERS }, (_, index) => {
    const away = 0.3 + hsh(index, 6) / 1900;
    const angle = (0.14 + away / 6) * seconds + index * 2.4;
    const glide = 0.04 * Math.sin(2.6 * seconds + index);
    const figure = {
      key: `skater ${index}`,
      facing: facingOf(-Math.sin(angle), Math.cos(angle)),
      ph: 1.2 * seconds + index,
      colour: index % 2 ? '#e84142' : '#3b82f6',
    };
    return moverAt(onIce(away + glide, angle), (surface, x, y) => person(surface, x, y, figure));
  });
}
