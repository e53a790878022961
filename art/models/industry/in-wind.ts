/*
 * Draws three wind turbines, a hut and some planting on a meadow. `drawMill` builds a whole
 * turbine from a tower height, a rotor angle and a placement, then nests a group for the housing
 * and, inside it, one for each blade. `drawBlade` therefore only knows a blade that points
 * straight up from the hub. Scale belongs to the placement and acts on the finished turbine, so it
 * also shortens the given height.
 */
import { flowerBed } from '../../kit/garden.ts';
import { DARK, material, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { paving } from '../../kit/street.ts';
import { bush, pine, roundTree } from '../../kit/trees.ts';
import { door, onWalls, wallLamp, wallWindow } from '../../kit/walls.ts';
import { steppingStones } from '../../kit/yard.ts';

const MEADOW = material('#78bd4a', { pattern: 'lawn', size: 1.4 });
const BLADE = material('#fbfaf4', { gloss: 0.4, glow: '#dfe8ff', strength: 0.12 });
const RED = material('#e2402f', { glow: '#ff5038', strength: 0.3 });

/** Three white wind turbines of different heights on a meadow. */
export default function windFarm(model: Model): void {
  paving(model, [15.4, 15.4], MEADOW);
  // The second mill's tower of 13.5 ends up 12.15 long at scale 0.9. The rotor repeats after a
  // third of a turn, about 2.09 radians, so starts of 0.2, 0.75 and 1.25 all look different.
  drawMill(model, 18, 0.2, { x: -3.8, z: -4.4 });
  drawMill(model, 13.5, 0.75, { x: 4.6, z: -2.8, scale: 0.9 });
  drawMill(model, 9.5, 1.25, { x: -3.6, z: 4.8, scale: 0.82 });
  model.at({ x: 3.6, y: 0.16, z: 4.4 }, () => drawHut(model));
  steppingStones(model, [3.6, 6.2], [3.6, 7.4]);
  flowerBed(model, [2.4, 0.9], { x: 0.4, y: 0.1, z: 6.8 }, 16);
  pine(model, { x: 6.4, z: -6.4, scale: 0.5 });
  roundTree(model, { x: -6.6, z: 0.6, scale: 0.42 });
  bush(model, { x: 0.6, z: 0.8, scale: 0.7 });
  bush(model, { x: 6.8, z: 1.6, scale: 0.6 });
}

/** `start` rotates the rotor, so that the turbines differ. */
function drawMill(model: Model, height: number, start: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder(1.3, 0.5, shaded(WHITE, 0.8), {}, 22);
    model.cylinder([0.62, 0.34], height, BLADE, { y: 0.4 }, 18);
    model.cylinder([0.68, 0.6], 1.1, RED, { y: 0.5 }, 18);
    for (const z of [-2.2, 2.2]) model.light(8, { y: 2.6, z }, '#ffe0b4', 0.45);
    // The tower ends at height + 0.4 and the housing begins 0.5 below this origin, at height +
    // 0.1, so the two overlap and no gap opens. The turn aims the housing and rotor together.
    model.at({ y: height + 0.6, turn: Math.PI / 4 }, () => {
      model.cushion([1.1, 1.1, 2.9], BLADE, { y: -0.5, z: -0.2 }, 0.35);
      model.ball(0.2, material('#ff5a40', { glow: '#ff4030', strength: 3.2 }), { y: 0.8, z: -1.1 }, 1);
      model.ball(0.55, RED, { z: 1.5 }, 2);
      // The roll spins each blade around the hub's axis, 120 degrees apart. The offset z 1.45 puts
      // them in the plane of the red hub.
      for (let blade = 0; blade < 3; blade++)
        model.at({ z: 1.45, roll: start + (blade / 3) * 2 * Math.PI }, () => drawBlade(model));
    });
  });
}

function drawBlade(model: Model): void {
  const outline = (from: number, to: number): FlatPoint[] => {
    // Width of the blade's wider side at height y, shrinking from about 0.91 at 0.8 to 0.11 at
    // 6.4. The sections share this formula and their limits 4.9 and 5.7, so that edge runs on
    // without a step.
    const wide = (y: number) => 0.95 * (1 - y / 6.6) + 0.08;
    return [
      [-0.18, from],
      [wide(from), from],
      [wide(to), to],
      [-0.1, to],
    ];
  };
  // The root spans 0 to 1 and overlaps the blade, which begins at 0.8, so it joins the blade to
  // the hub.
  model.box([0.36, 1, 0.3], BLADE);
  model.slab(outline(0.8, 4.9), 0.2, BLADE);
  model.slab(outline(4.9, 5.7), 0.21, RED);
  model.slab(outline(5.7, 6.4), 0.2, BLADE);
}

function drawHut(model: Model): void {
  const [width, depth, height] = [3.6, 3, 2.6];
  model.box([width, height, depth], WHITE);
  onWalls(model, [width, depth], (_, side) => {
    if (side === 0) {
      door(model, [1, 2], RED, { x: 0.6 });
      wallLamp(model, { x: -0.6, y: 1.8 });
    } else wallWindow(model, [1.2, 1.1], { y: 0.9 }, { lit: 1, bars: 2, frame: DARK });
  });
  gableRoof(model, [width, depth], 1.6, material('#3f7fb0', { pattern: 'tile', size: 0.5 }), WHITE, {
    y: height,
  });
}
