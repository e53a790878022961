import type { Pet } from '../../../../../records/creations/pets.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid } from '../showroom/solid.ts';
import { eyesOf } from './face.ts';

const GOLD = '#ffc928';

const DRAWERS: Record<Pet['a'], (surface: Surface, pet: Pet) => void> = {
  none() {},
  collar(surface) {
    const band = new Path2D();
    band.moveTo(-76, -10);
    band.quadraticCurveTo(0, 22, 76, -10);
    band.lineTo(72, 8);
    band.quadraticCurveTo(0, 40, -72, 8);
    band.closePath();
    solid(surface, band, '#e84142', { round: 6, gloss: 0.5 });
    solid(surface, ovalShape([0, 32], [14, 14]), GOLD, { round: 6, gloss: 0.9 });
  },
  bow(surface) {
    const pink = { round: 12, gloss: 0.45 };
    solid(surface, softShape(12, [40, -150], [94, -186], [94, -114]), '#ff5fa2', pink);
    solid(surface, softShape(12, [40, -150], [-14, -186], [-14, -114]), '#ff5fa2', pink);
    solid(surface, ovalShape([40, -150], [14, 16]), '#ff5fa2', { round: 7, gloss: 0.6 });
  },
  crown(surface) {
    const points: Point[] = [
      [-58, -152],
      [-60, -212],
      [-27, -182],
      [0, -224],
      [27, -182],
      [60, -212],
      [58, -152],
      [0, -142],
    ];
    solid(surface, softShape(5, ...points), GOLD, { round: 12, gloss: 0.8 });
    const gems: [Point, string][] = [
      [[-32, -163], '#3a6df0'],
      [[0, -160], '#e84142'],
      [[32, -163], '#3ddc84'],
    ];
    for (const [at, colour] of gems) solid(surface, ovalShape(at, [8, 8]), colour, { round: 4, gloss: 0.9 });
    for (const [x, y] of [points[1], points[3], points[5]] as Point[])
      solid(surface, ovalShape([x, y], [8, 8]), GOLD, { round: 4, gloss: 0.9 });
  },
  shades(surface, pet) {
    const [x, y] = eyesOf(pet);
    solid(surface, boxShape([x - 62, y - 15], [124, 9], 4), '#17151d', { round: 3 });
    for (const side of [-1, 1]) {
      const glass = boxShape([x + 32 * side - 30, y - 15], [60, 34], [6, 6, 16, 16]);
      solid(surface, glass, '#17151d', { round: 5, gloss: 0.4 });
      surface.save();
      surface.clip(glass);
      surface.fillStyle = 'rgb(255 255 255 / 0.28)';
      surface.fill(
        softShape(
          2,
          [x + 32 * side - 18, y - 15],
          [x + 32 * side, y - 15],
          [x + 32 * side - 14, y + 20],
          [x + 32 * side - 32, y + 20],
        ),
      );
      surface.restore();
    }
  },
};

/** The offsets of extras on birds, which have no neck. */
const ON_BIRDS: Partial<Record<Pet['a'], Point>> = { collar: [22, 20], bow: [-2, 66], crown: [26, 64] };

export function drawExtra(surface: Surface, pet: Pet) {
  const [x, y] = (pet.t === 'bird' && ON_BIRDS[pet.a]) || [0, 0];
  surface.save();
  surface.translate(x, y);
  DRAWERS[pet.a](surface, pet);
  surface.restore();
}
