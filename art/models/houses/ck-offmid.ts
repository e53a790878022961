/*
 * Raises an office block by repeating a layer of dark core, glass and cream band over one plan
 * with a single rounded corner. The layers differ in scale, which decides what stands out: the
 * core is smallest, the glass just outside it, and the band outermost. drawBand serves the ground
 * floor and the storeys, and drawRoof finishes the top in its own frame.
 */
import { planter } from '../../kit/garden.ts';
import { DARK, material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { airConditioner, stairHead, vent } from '../../kit/rooftop.ts';
import { bench, flag, paving, streetLamp } from '../../kit/street.ts';
import { glazing, type Plan, prism, roundedPlan, scaledPlan } from '../../kit/towers.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { door, WARM_LIGHT } from '../../kit/walls.ts';

const FLOORS = 7;
const FLOOR = 2.6;
const CREAM = material('#fbe8c6');
const CORAL = material('#e0705a');
const GRAVEL = material('#b8b0a2', { pattern: 'rough' });

/** Bands of cream and glass around a round corner. */
export default function officeBuilding(model: Model): void {
  const plan = roundedPlan([11.4, 10.8], [4.4, 0, 0, 0], 10);
  paving(model, [15.6, 15.6]);
  model.at({ x: -0.8, y: 0.16, z: -0.8 }, () => {
    prism(model, scaledPlan(plan, 0.95), 0, 3.4, DARK);
    glazing(model, scaledPlan(plan, 0.96), 0.3, 2.9, {
      tint: '#5fa8b8',
      lit: 1,
      light: WARM_LIGHT,
      bars: CORAL,
    });
    drawBand(model, plan, 3.2, 0.9, 1.05);
    for (let floor = 0; floor < FLOORS; floor++) {
      const y = 4 + floor * FLOOR;
      prism(model, scaledPlan(plan, 0.96), y, FLOOR, DARK);
      // The glass is 1.7 high and the band starts at 1.65, so they overlap by 0.05. The band then
      // ends at 2.6, exactly where the next storey begins.
      glazing(model, scaledPlan(plan, 0.97), y, FLOOR - 0.9, {
        tint: '#4f97b4',
        lit: 0.65,
        light: WARM_LIGHT,
        pane: 1.3,
        bars: WHITE,
      });
      drawBand(model, plan, y + FLOOR - 0.95, 0.95, 1);
    }
    // The plan is 10.8 deep, so z 5.4 is its front edge. The ground-floor glass is scaled to 0.96
    // and lies about 0.2 behind the door.
    model.at({ x: 1, z: 5.4 }, () => door(model, [2, 2.6], CORAL, { x: -3 }, CORAL));
    model.at({ y: 4 + FLOORS * FLOOR }, () => drawRoof(model, plan));
  });
  // These lights are outside the building's frame, so they use plot coordinates. They stand clear
  // of the walls, which end at x 4.9 and z 4.6.
  model.light(9, { x: 4.4, y: 2.4, z: 6.4 }, '#ffb45c', 1.4);
  model.light(8, { x: -3.4, y: 2.4, z: 6.6 }, '#ffb45c', 1.2);
  model.light(8, { x: 6.6, y: 2.4, z: -3.4 }, '#ffb45c', 1.2);
  for (const [x, z] of [
    [-6.8, 6.8],
    [6.8, -6.8],
  ] as const)
    planter(model, { x, z });
  roundTree(model, { x: 6.4, z: 6.4, scale: 0.55 });
  bench(model, { x: 2.6, y: 0.16, z: 6.9 });
  streetLamp(model, { x: -0.6, z: 7.1 });
  streetLamp(model, { x: 7.1, z: 0 });
}

function drawBand(model: Model, plan: Plan, y: number, height: number, scale: number): void {
  prism(model, scaledPlan(plan, scale), y, height, CREAM);
  // The coral strip ends level with the band and is slightly larger, as equal surfaces would
  // flicker.
  prism(model, scaledPlan(plan, scale + 0.015), y + height - 0.16, 0.16, CORAL, CREAM);
}

function drawRoof(model: Model, plan: Plan): void {
  prism(model, scaledPlan(plan, 0.95), 0, 0.04, GRAVEL);
  const bridge = roundedPlan([6, 5.6], [2.6, 0, 0, 0], 8);
  model.at({ x: 1.4, z: 1.4 }, () => {
    prism(model, bridge, 0, 0.8, CREAM);
    glazing(model, bridge, 0.8, 1.6, { tint: '#4f97b4', lit: 1, light: WARM_LIGHT, bars: WHITE });
    prism(model, scaledPlan(bridge, 1.16), 2.4, 0.35, CORAL, CREAM);
  });
  // The foot of the flag is inside the coral cap, which starts at the same height of 2.4.
  flag(model, 6, '#e0503a', { x: 0.6, y: 2.4, z: 0.4 });
  stairHead(model, CREAM, { x: -3.6, z: -3.2 });
  airConditioner(model, { x: 2.6, z: -3.6 });
  airConditioner(model, { x: 0.4, z: -3.6 });
  vent(model, { x: -3.8, z: 0.6 });
  for (const z of [2.2, 3.8]) bush(model, { x: -4, z, scale: 0.5 });
}
