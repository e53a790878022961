/*
 * Assembles a stall for hot food: marketStall draws the structure and three meals, then calls back
 * for the hat on the roof and for the pot and table on the floor. In the 'awning' view the
 * callbacks are skipped. Pot and table draw around their own origin inside model.at, so a
 * placement moves the whole group.
 */
import type { View } from '../../catalogue.ts';
import { ringOf } from '../../kit/glass.ts';
import { DARK, material, STEEL, shaded } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { tube } from '../../kit/tube.ts';
import { marketStall } from './stall.ts';

const LINEN = material('#fffaf0', { glow: '#ffe2b8', strength: 0.3 });
const COPPER = material('#d8804a', { gloss: 0.8 });

/** Bowls of stew, a pot over a fire, and a chef's hat on the roof. */
export default function chef(model: Model, view: View): void {
  marketStall(model, view, {
    wood: material('#8a4a3a', { pattern: 'plank', size: 0.5 }),
    goods: ['meal', 'meal', 'meal'],
    drawSign: () => drawHat(model),
    drawGround: () => {
      drawPot(model, { x: 4.4, y: 0.3, z: 5.1 });
      drawTable(model, { x: -3.6, y: 0.3, z: 5.2 });
    },
  });
}

function drawHat(model: Model): void {
  model.cylinder([1.3, 1.45], 1.7, LINEN, {}, 28);
  // The centres are about 0.88 apart with a radius of 0.95, so the balls merge into a puffy rim
  // that reaches 2.1, past the band's 1.45. The larger ball after them fills the middle.
  for (const [x, , z] of ringOf(8, 1.15, 0)) model.ball(0.95, LINEN, { x, y: 2.3, z }, 2);
  model.ball(1.3, LINEN, { y: 2.8 }, 2);
}

function drawPot(model: Model, place: Placement): void {
  const steam = material('#ffffff', { glow: '#ffe8c8', strength: 0.25 });
  model.at(place, () => {
    for (const [x, , z] of ringOf(7, 0.9, 0))
      model.cylinder([0.42, 0.04], 1.5, material('#ff9a2e', { glow: '#ff8a1f', strength: 2.4 }), { x, z }, 7);
    // The legs lean in from radius 1.56 to 1.3 at height 1.4, where the pot is about 1.38 wide, so
    // their tops end inside the copper.
    for (const [x, , z] of ringOf(3, 1.3, 0)) model.bar([x * 1.2, 0, z * 1.2], [x, 1.4, z], 0.14, DARK, 5);
    // The profile climbs the outside to the rim at 3.5, then goes down the inside to a floor at 3,
    // which the stew disc covers.
    model.revolve(
      [
        [0.01, 1],
        [1.3, 1.2],
        [1.7, 2.2],
        [1.5, 3.3],
        [1.65, 3.5],
        [1.4, 3.5],
        [1.3, 3],
        [0.01, 3],
      ],
      COPPER,
    );
    model.cylinder(1.35, 0.1, material('#e8792a'), { y: 3 }, 24);
    model.bar([0.4, 3, 0], [1.5, 5.4, -0.6], 0.14, shaded(STEEL, 1.2), 6);
    for (const x of [-0.6, 0.2]) {
      // Adding x to the phase keeps the two wisps from curling in step.
      const wisp = [0, 1, 2, 3].map(
        (step): Point => [x + 0.25 * Math.sin(step * 1.8 + x), 3.7 + step * 0.6, 0],
      );
      tube(model, wisp, 0.12, steam);
    }
    model.light(6, { y: 1.2, z: 1.8 }, '#ff9a45', 1.3);
  });
}

function drawTable(model: Model, place: Placement): void {
  const cloth = material('#e2483a', { pattern: 'stripe', size: 0.5 });
  model.at(place, () => {
    model.cylinder([0.7, 0.2], 0.4, DARK, {}, 12);
    model.cylinder(0.2, 2, DARK, {}, 8);
    model.cylinder(1.7, 0.2, cloth, { y: 2 }, 24);
    model.cylinder(0.65, 0.1, LINEN, { y: 2.2 }, 16);
    model.ball(0.4, material('#e8792a'), { y: 2.4, scale: [1, 0.5, 1] }, 1);
    for (const x of [-2.4, 2.4]) model.cylinder(0.7, 1.2, shaded(COPPER, 0.7), { x, z: 0.2 }, 14);
  });
}
