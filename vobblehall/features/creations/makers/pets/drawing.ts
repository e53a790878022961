import type { Pet } from '../../../../../records/creations/pets.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import {
  dropShade,
  type Finish,
  onLayer,
  ovalShape,
  softShape,
  solid,
  tubeShape,
} from '../showroom/solid.ts';
import { drawExtra } from './extras.ts';
import { drawFace } from './face.ts';

const FUR: Finish = { round: 26, gloss: 0.34 };
const SMALL: Finish = { round: 9, gloss: 0.34 };
const BROWN = '#6b4a2b';

export function crDrawPet(surface: Surface, width: number, height: number, pet: Pet) {
  surface.save();
  surface.translate(width / 2, 0.6 * height);
  surface.scale(width / 512, width / 512);
  dropShade(surface, [0, 132], [165, 22]);
  onLayer(surface, (layer) => {
    if (pet.t === 'bird') drawBird(layer, pet);
    else drawFurry(layer, pet);
    drawFace(layer, pet);
    drawExtra(layer, pet);
  });
  surface.restore();
}

function drawBird(surface: Surface, { c1, c2 }: Pet) {
  for (const x of [-28, 32]) {
    solid(surface, tubeShape([x, 80], [x, 105], [x, 122], [9, 9]), '#f08a1c', { round: 4 });
    solid(surface, softShape(7, [x - 16, 132], [x + 2, 114], [x + 30, 132]), '#f08a1c', { round: 5 });
  }
  solid(surface, tubeShape([-80, 20], [-130, 10], [-162, -34], [60, 22]), c1, SMALL);
  solid(surface, ovalShape([0, 0], [110, 100]), c1, FUR);
  solid(surface, ovalShape([14, 34], [66, 52]), c2, { round: 16, gloss: 0.2 });
  solid(surface, ovalShape([-70, 14], [56, 34], -0.6), c1, { round: 14, gloss: 0.45 });
  solid(surface, tubeShape([0, -96], [-6, -118], [-28, -126], [16, 7]), c1, SMALL);
  solid(surface, softShape(6, [95, -22], [150, -5], [95, 12]), '#ffb020', { round: 8, gloss: 0.6 });
}

function drawFurry(surface: Surface, { t, c1, c2 }: Pet) {
  drawTail(surface, t, c1, c2);
  solid(surface, ovalShape([0, 50], [120, 85]), c1, FUR);
  solid(surface, ovalShape([0, 72], [62, 54]), c2, { round: 16, gloss: 0.2 });
  for (const x of [-70, 70]) {
    solid(surface, ovalShape([x, 122], [34, 20]), c1, SMALL);
    for (const toe of [-10, 6]) claw(surface, [x + toe, 124]);
  }
  drawEars(surface, t, c1);
  solid(surface, ovalShape([0, -80], [100, 88]), c1, FUR);
  if (t === 'dog') {
    const colour = c2.toLowerCase() === '#ffffff' ? BROWN : c2;
    for (const side of [-1, 1])
      solid(surface, ovalShape([95 * side, -70], [30, 70], -0.3 * side), colour, { round: 14, gloss: 0.3 });
  }
  if (t === 'fox') {
    for (const side of [-1, 1])
      solid(surface, tubeShape([94 * side, -52], [60 * side, -26], [20 * side, -40], [14, 58]), c2, SMALL);
  }
  solid(surface, ovalShape([0, -45], [52, 38]), c2, { round: 12, gloss: 0.25 });
}

function claw(surface: Surface, [x, y]: Point) {
  surface.strokeStyle = 'rgb(50 20 40 / 0.35)';
  surface.lineWidth = 3;
  surface.lineCap = 'round';
  surface.beginPath();
  surface.moveTo(x, y);
  surface.lineTo(x + 2, y + 12);
  surface.stroke();
}

function drawTail(surface: Surface, animal: Pet['t'], fur: string, tip: string) {
  if (animal === 'bunny') return solid(surface, ovalShape([112, 74], [30, 28]), tip, SMALL);
  if (animal === 'bear') return solid(surface, ovalShape([112, 70], [24, 22]), fur, SMALL);
  if (animal !== 'fox')
    return solid(surface, tubeShape([90, 50], [200, 20], [162, -74], [26, 18]), fur, SMALL);
  solid(surface, tubeShape([90, 50], [205, 20], [164, -66], [30, 52]), fur, { round: 14, gloss: 0.34 });
  solid(surface, ovalShape([161, -84], [21, 30], -0.2), tip, SMALL);
}

const PINK = '#ffb3c7';

function drawEars(surface: Surface, animal: Pet['t'], fur: string) {
  for (const side of [-1, 1]) {
    const on = (...points: Point[]) => points.map(([x, y]): Point => [side * x, y]);
    if (animal === 'cat' || animal === 'fox') {
      solid(surface, softShape(7, ...on([98, -76], [74, -212], [8, -128])), fur, { round: 12, gloss: 0.3 });
      solid(surface, softShape(5, ...on([82, -100], [69, -186], [28, -130])), PINK, {
        round: 10,
        gloss: 0.1,
      });
    }
    if (animal === 'bunny') {
      solid(surface, ovalShape([40 * side, -200], [24, 80], 0.15 * side), fur, { round: 12, gloss: 0.3 });
      solid(surface, ovalShape([40 * side, -195], [11, 60], 0.15 * side), PINK, { round: 8, gloss: 0.1 });
    }
    if (animal === 'bear') {
      solid(surface, ovalShape([75 * side, -150], [32, 32]), fur, { round: 12, gloss: 0.3 });
      solid(surface, ovalShape([73 * side, -146], [17, 17]), PINK, { round: 8, gloss: 0.1 });
    }
  }
}
