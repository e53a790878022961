import type { Pet } from '../../../../../records/creations/pets.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { ovalShape, solid } from '../showroom/solid.ts';

/** The point between the eyes. */
export function eyesOf({ t }: Pet): Point {
  return t === 'bird' ? [50, -30] : [0, -95];
}

export function drawFace(surface: Surface, pet: Pet) {
  const [x, y] = eyesOf(pet);
  for (const side of [-1, 1]) {
    solid(surface, ovalShape([x + 34 * side, y], [13, 16]), '#1b1016', { round: 4, gloss: 0.3 });
    spark(surface, [x + 34 * side - 4, y - 6], [4.5, 5.5], 1);
    spark(surface, [x + 34 * side + 4, y + 7], [2.5, 2.5], 0.6);
    if (pet.t !== 'bird') blush(surface, [62 * side, -58]);
  }
  if (pet.t === 'bird') return;
  drawMouth(surface);
  solid(surface, ovalShape([0, -58], [14, 10]), '#3a2026', { round: 4, gloss: 0.7 });
  if (pet.t !== 'bear' && pet.t !== 'dog') drawWhiskers(surface);
}

function spark(surface: Surface, middle: Point, radii: Point, strength: number) {
  surface.fillStyle = `rgb(255 255 255 / ${strength})`;
  surface.fill(ovalShape(middle, radii));
}

function blush(surface: Surface, [x, y]: Point) {
  const red = surface.createRadialGradient(x, y, 0, x, y, 20);
  red.addColorStop(0, 'rgb(255 90 110 / 0.4)');
  red.addColorStop(1, 'rgb(255 90 110 / 0)');
  surface.fillStyle = red;
  surface.fillRect(x - 20, y - 20, 40, 40);
}

function drawMouth(surface: Surface) {
  surface.strokeStyle = '#3a2026';
  surface.lineWidth = 4;
  surface.lineCap = 'round';
  surface.beginPath();
  surface.moveTo(0, -50);
  surface.lineTo(0, -40);
  surface.moveTo(-18, -38);
  surface.quadraticCurveTo(-8, -26, 0, -40);
  surface.quadraticCurveTo(8, -26, 18, -38);
  surface.stroke();
}

function drawWhiskers(surface: Surface) {
  surface.strokeStyle = 'rgb(255 255 255 / 0.75)';
  surface.lineWidth = 2;
  surface.beginPath();
  for (const side of [-1, 1]) {
    for (const [from, to] of [
      [-52, -62],
      [-44, -42],
    ] as const) {
      surface.moveTo(44 * side, from);
      surface.quadraticCurveTo(80 * side, from - 6, 112 * side, to);
    }
  }
  surface.stroke();
}
