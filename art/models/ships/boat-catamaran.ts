import { drawHull, type Hull } from '../../kit/hull.ts';
import { DARK, material, STEEL } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';

const SHELL = material('#fbf8f0', { gloss: 0.5 });
const CORAL = material('#ee6a4c', { gloss: 0.5 });
const GLASS = material('#22384e', { gloss: 0.9, glow: '#ffae45', strength: 1.35 });
const TEAK = material('#c99a60', { pattern: 'plank', size: 0.3 });
const NET = material('#e9e4d6', { pattern: 'lawn', size: 0.4 });
const SAIL = material('#f3ead6');
const CUSHION = material('#2fa7a0');
const LAMP = material('#fff4d8', { glow: '#ffe9bd', strength: 3 });

const HULL: Hull = {
  length: 14,
  beam: 1.7,
  side: 1.3,
  bow: 0.3,
  stern: 0.8,
  bands: [
    { top: 0.2, paint: DARK },
    { top: 0.72, paint: SHELL },
    { top: 0.86, paint: CORAL },
    { top: 1, paint: SHELL },
  ],
  deck: SHELL,
  rail: 0.05,
};
/** Distance of each hull from the middle. */
const ASIDE = 2.5;

/** Two slim hulls with a round saloon, nets at the bow, and a furled sail. */
export default function catamaran(model: Model): void {
  for (const z of [-ASIDE, ASIDE]) model.at({ z }, () => drawHull(model, HULL));
  model.box([8.4, 0.4, 2 * ASIDE], TEAK, { x: -2.2, y: 1.1 });
  for (const z of [-1.15, 1.15]) model.box([4.4, 0.08, 2], NET, { x: 4.2, y: 1.2, z });
  model.box([0.3, 0.3, 2 * ASIDE], STEEL, { x: 6, y: 1.15 });
  drawSaloon(model);
  model.bar([1, 2.6, 0], [0.9, 15.5, 0], 0.13, STEEL, 7);
  model.bar([0.9, 4.6, 0], [-5.8, 4.5, 0], 0.16, STEEL, 7);
  model.bar([0.6, 4.95, 0], [-5.6, 4.85, 0], 0.34, SAIL, 8);
  for (const end of [6, -6.6]) model.bar([0.9, 15.3, 0], [end, 1.3, 0], 0.035, STEEL, 4);
  model.cushion([1.1, 0.45, 3.4], CUSHION, { x: -5.4, y: 1.5 }, 0.12);
  model.ball(0.15, LAMP, { x: 0.9, y: 15.7 }, 1);
  model.light(4.5, { x: -4.6, y: 2.8 }, '#ffb860', 1.3);
}

/** Dark windows on all sides, under a roof that extends over the cockpit. */
function drawSaloon(model: Model): void {
  const outline = (grow: number, low: number, high: number): FlatPoint[] => [
    [-3 - grow, low],
    [2.4 + grow - low * 0.8, low],
    [2.4 + grow - high * 0.8, high],
    [-3 - grow, high],
  ];
  model.at({ x: -0.6, y: 1.45 }, () => {
    model.slab(outline(0, 0, 1.7), 4.4, SHELL);
    model.slab(outline(0.04, 0.55, 1.35), 4.46, GLASS);
    model.cushion([6.6, 0.18, 5], SHELL, { x: -1.5, y: 1.7 }, 0.07);
  });
}
