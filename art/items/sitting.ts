/** Parts of sitting animals, seen from the front. */
import { clay, disc, eye, line, oval, patch } from './clay.ts';

/** Both eyes and cheeks. */
export function face(apart: number, y: number, cheeks = '#ff8f8a') {
  return [
    eye(50 - apart, y, 5.4),
    eye(50 + apart, y, 5.4),
    disc(50 - apart - 6, y + 9, 4.4, cheeks, 0.5),
    disc(50 + apart + 6, y + 9, 4.4, cheeks, 0.5),
  ].join('');
}

/** A nose and a smile. */
export function snout(y: number, colour: string) {
  return (
    patch(`M45 ${y}H55L50 ${y + 5.5}z`, colour) +
    line(`M43 ${y + 9}Q46.5 ${y + 12} 50 ${y + 8} 53.5 ${y + 12} 57 ${y + 9}`, colour, 2.4)
  );
}

/** A sitting body with its chest and paws. */
export function body(colour: string, chest: string, paws = colour) {
  return [
    clay(
      'M50 56C68 56 76 72 76 86 76 96 68 98 50 98 32 98 24 96 24 86 24 72 32 56 50 56z',
      colour,
      patch(oval(50, 84, 14, 17), chest),
    ),
    clay(oval(38, 94, 9, 6), paws),
    clay(oval(62, 94, 9, 6), paws),
  ].join('');
}

export const head = 'M50 10C74 10 88 24 88 42 88 60 72 70 50 70 28 70 12 60 12 42 12 24 26 10 50 10z';
