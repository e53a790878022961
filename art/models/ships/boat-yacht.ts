import { drawHull, type Hull, railHeight } from '../../kit/hull.ts';
import { DARK, material, STEEL, WHITE, WOOD } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';

const GLOSSY_WHITE = material('#fbf8f0', { gloss: 0.5 });
const NAVY = material('#1f4e86', { gloss: 0.6 });
const TEAK = material('#c08a52', { pattern: 'plank', size: 0.3 });
const CUSHION = material('#f2b34a');

const HULL: Hull = {
  length: 15,
  beam: 4.4,
  side: 1.35,
  bow: 0.95,
  stern: 0.82,
  bands: [
    { top: 0.14, paint: material('#c8402f') },
    { top: 0.62, paint: NAVY },
    { top: 0.7, paint: material('#e9b53a', { gloss: 0.7 }) },
    { top: 1, paint: GLOSSY_WHITE },
  ],
  deck: TEAK,
  rail: 0.3,
};

export default function yacht(model: Model): void {
  drawHull(model, HULL);
  cabin(model, [8.2, 3.1], 1.5, { x: -0.5, y: 1.05 });
  cabin(model, [5, 2.6], 1.25, { x: -1, y: 2.67 });
  model.at({ x: -1.2, y: 4.04 }, () => drawTopDeck(model));
  drawRailing(model);
  drawBowSeats(model);
  drawSternDeck(model);
}

/** A cabin with a slanted front, dark windows and an overhanging roof. */
function cabin(model: Model, [length, width]: FlatPoint, height: number, place: Placement): void {
  const half = length / 2;
  const outline = (grow: number, low: number, high: number): FlatPoint[] => [
    [-half - grow, low],
    [half + grow - low * 0.9, low],
    [half + grow - high * 0.9, high],
    [-half - grow + high * 0.15, high],
  ];
  const window = material('#22384e', { gloss: 0.9, glow: '#ffae45', strength: 1.35 });
  model.at(place, () => {
    model.slab(outline(0, 0, height), width, GLOSSY_WHITE);
    model.slab(outline(0.03, height * 0.36, height * 0.84), width + 0.06, window);
    for (let post = -2; post <= 2; post++) {
      const x = post * length * 0.17 - 0.4;
      model.box([0.14, height * 0.5, width + 0.1], GLOSSY_WHITE, { x, y: height * 0.35 });
    }
    model.cushion([length * 0.93, 0.13, width + 0.45], GLOSSY_WHITE, { x: -height * 0.5, y: height }, 0.05);
  });
}

function drawTopDeck(model: Model): void {
  model.cushion([1.3, 0.4, 1.9], CUSHION, { x: -0.9 }, 0.12);
  model.cushion([0.35, 0.75, 1.9], CUSHION, { x: -1.5 }, 0.12);
  model.box([0.5, 0.6, 1], WHITE, { x: 0.7 });
  for (const z of [-1.1, 1.1]) model.bar([-0.9, 0, z], [-0.5, 1.35, z * 0.85], 0.09, GLOSSY_WHITE);
  model.cushion([1.5, 0.12, 2.3], GLOSSY_WHITE, { x: -0.4, y: 1.3 }, 0.05);
  model.ball(0.34, GLOSSY_WHITE, { x: -0.7, y: 1.6, z: 0.5 });
  model.box([0.14, 0.14, 1], STEEL, { x: 0, y: 1.65, z: -0.3 });
  model.cylinder(0.05, 1.3, STEEL, { x: -0.8, y: 1.4, z: -0.4 }, 6);
  model.ball(0.13, material('#fff4d8', { glow: '#ffe9bd', strength: 3 }), { x: -0.8, y: 2.75, z: -0.4 }, 1);
}

function drawRailing(model: Model): void {
  const point = (part: number, side: number, up: number) => {
    const x = HULL.length * (part - 0.5) * 0.98;
    const width = (HULL.beam / 2) * (1 - ((part - 0.42) / 0.58) ** 2.3) * 0.95;
    return [x, railHeight(HULL, part) + up, side * width] as const;
  };
  for (const side of [-1, 1]) {
    for (let post = 0; post < 9; post++) {
      const part = 0.6 + post * 0.048;
      model.bar(point(part, side, 0), point(part, side, 0.5), 0.035, STEEL, 5);
      if (post) model.bar(point(part - 0.048, side, 0.5), point(part, side, 0.5), 0.04, STEEL, 5);
    }
  }
}

function drawBowSeats(model: Model): void {
  model.cushion([1.9, 0.3, 1.7], CUSHION, { x: 4.3, y: 1.35 }, 0.12);
  model.cushion([0.4, 0.3, 1.6], WHITE, { x: 3.6, y: 1.6 }, 0.12);
}

function drawSternDeck(model: Model): void {
  model.cushion([0.7, 0.45, 2.6], CUSHION, { x: -6.6, y: 1.05 }, 0.12);
  model.cylinder(0.5, 0.08, WOOD, { x: -5.5, y: 1.6 });
  model.cylinder(0.07, 0.6, DARK, { x: -5.5, y: 1.05 }, 6);
  model.light(4.5, { x: -5.6, y: 2.4 }, '#ffb860', 1.3);
  model.light(4, { x: 4.2, y: 2.6 }, '#ffb860', 0.8);
  model.bar([-7.3, 1.3, 0], [-7.9, 2.6, 0], 0.04, WHITE, 5);
  model.quad([-7.45, 1.7, 0], [-8.5, 1.55, 0.25], [-8.75, 2.25, 0.2], [-7.8, 2.5, 0], material('#e84a3a'));
}
