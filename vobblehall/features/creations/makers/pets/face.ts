import type { Pet } from '../../../../../records/creations/pets.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { ovalShape, solid } from '../showroom/solid.ts';

/** The point between the eyes. */
export function eyesOf({ t }: Pet): Point {
  return t === 'bird' ? [50, -30] : [0, -95];
}

export function drawFace(sheet: Surface, pet: Pet) {
  const [x, y] = eyesOf(pet);
  for (const side of [-1, 1]) {
    solid(sheet, ovalShape([x + 34 * side, y], [13, 16]), '#1b1016', { round: 4, gloss: 0.3 });
    spark(sheet, [x + 34 * side - 4, y - 6], [4.5, 5.5], 1);
    spark(sheet, [x + 34 * side + 4, y + 7], [2.5, 2.5], 0.6);
    if (pet.t !== 'bird') blush(sheet, [62 * side, -58]);
  }
  if (pet.t === 'bird') return;
  drawMouth(sheet);
  solid(sheet, ovalShape([0, -58], [14, 10]), '#3a2026', { round: 4, gloss: 0.7 });
  if (pet.t !== 'bear' && pet.t !== 'dog') drawWhiskers(sheet);
}

function spark(sheet: Surface, middle: Point, radii: Point, strength: number) {
  sheet.fillStyle = `rgb(255 255 255 / ${strength})`;
  sheet.fill(ovalShape(middle, radii));
}

function blush(sheet: Surface, [x, y]: Point) {
  const red = sheet.createRadialGradient(x, y, 0, x, y, 20);
  red.addColorStop(0, 'rgb(255 90 110 / 0.4)');
  red.addColorStop(1, 'rgb(255 90 110 / 0)');
  sheet.fillStyle = red;
  sheet.fillRect(x - 20, y - 20, 40, 40);
}

function drawMouth(sheet: Surface) {
  sheet.strokeStyle = '#3a2026';
  sheet.lineWidth = 4;
  sheet.lineCap = 'round';
  sheet.beginPath();
  sheet.moveTo(0, -50);
  sheet.lineTo(0, -40);
  sheet.moveTo(-18, -38);
  sheet.quadraticCurveTo(-8, -26, 0, -40);
  sheet.quadraticCurveTo(8, -26, 18, -38);
  sheet.stroke();
}

function drawWhiskers(sheet: Surface) {
  sheet.strokeStyle = 'rgb(255 255 255 / 0.75)';
  sheet.lineWidth = 2;
  sheet.beginPath();
  for (const side of [-1, 1]) {
    for (const [from, to] of [
      [-52, -62],
      [-44, -42],
    ] as const) {
      sheet.moveTo(44 * side, from);
      sheet.quadraticCurveTo(80 * side, from - 6, 112 * side, to);
    }
  }
  sheet.stroke();
}
