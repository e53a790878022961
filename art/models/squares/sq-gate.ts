import { star } from '../../kit/emblems.ts';
import { flowerBed } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';

const RED = material('#e0382f', { gloss: 0.3 });
const CREAM = material('#fff0d0', { gloss: 0.2 });
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });
const GROUND = material('#e6cfae', { pattern: 'slab', size: 1.1 });
const BALLOONS = ['#ff4f5e', '#ffc62e', '#3f9fe8', '#5fc25a', '#ff8fc0', '#9a6fe8'];

/** A striped arch with a star, and a booth with balloons. */
export default function funfairGate(model: Model): void {
  paving(model, [15.7, 15.7], GROUND);
  model.box([5.4, 0.22, 15.7], material('#c7443c', { pattern: 'slab', size: 0.9 }), { x: -2 });
  model.at({ x: -2, z: -2.4 }, () => drawArch(model));
  drawBooth(model, { x: 4.9, z: -4 });
  for (const [x, z, turn] of [
    [4.9, 3.2, Math.PI / 2],
    [4.9, 6.2, Math.PI / 2],
  ] as const)
    bench(model, { x: x + 1.6, z, turn, scale: 1.35 });
  flowerBed(model, [1.6, 6.4], { x: 3.4, z: 4 }, 40);
  flowerBed(model, [1.4, 5.6], { x: -6.8, z: 4.2 }, 34);
  streetLamp(model, { x: 1.7, z: 7.1 }, 4);
  streetLamp(model, { x: -5.5, z: 7.1 }, 4);
}

function drawArch(model: Model): void {
  const parts = 20;
  const reach = 3.9;
  const at = (part: number): Point => {
    const angle = (part / parts) * Math.PI;
    return [-reach * Math.cos(angle), 5.4 + 3.4 * Math.sin(angle), 0];
  };
  for (const side of [-reach, reach]) {
    model.cylinder([1.2, 1], 0.8, WHITE, { x: side }, 12);
    for (let band = 0; band < 8; band++)
      model.cylinder(0.66, 0.6, band % 2 ? CREAM : RED, { x: side, y: 0.7 + band * 0.6 }, 14);
  }
  for (let part = 0; part < parts; part++) {
    model.bar(at(part), at(part + 1), 0.68, part % 2 ? CREAM : RED, 12);
    const [x, y] = at(part + 0.5);
    for (const z of [-0.75, 0.75]) model.ball(0.27, BULB, { x, y: y + 0.1, z }, 1);
  }
  model.at({ y: 10.6 }, () => {
    star(model, 1.7, GOLD, {}, 0.7);
    model.light(9, { z: 2 }, '#ffd069', 1);
  });
  for (const z of [-2.5, 2.5]) model.light(9, { y: 5.4, z }, '#ffc060', 1.4);
}

function drawBooth(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(2.3, 0.4, WHITE, {}, 8);
    model.cylinder(1.9, 3.6, RED, { y: 0.4 }, 8);
    model.cylinder(1.94, 1.3, material('#ffe2ae', { glow: '#ffbe62', strength: 2 }), { y: 1.9 }, 8);
    model.cylinder(2.15, 0.25, WHITE, { y: 1.7 }, 8);
    for (let panel = 0; panel < 8; panel++)
      model.at({ turn: (panel / 8) * 2 * Math.PI }, () =>
        model.triangles([0, 6, 0, -1.05, 3.8, 2.5, 1.05, 3.8, 2.5], panel % 2 ? CREAM : RED),
      );
    model.light(6, { y: 2.6, z: 3 }, '#ffb85a', 1.1);
    for (let balloon = 0; balloon < 13; balloon++) {
      const [angle, out] = [balloon * 2.4, 0.3 + Math.sqrt(balloon) * 0.5];
      const at: Point = [1.3 + out * Math.cos(angle), 8.4 - 0.1 * balloon, 1.3 + out * Math.sin(angle)];
      const rubber = material(cycle(BALLOONS, balloon), { gloss: 0.7 });
      model.bar([1.7, 2.6, 1.7], at, 0.03, WHITE, 4);
      model.ball(0.72, rubber, { x: at[0], y: at[1] + 0.6, z: at[2], scale: [1, 1.15, 1] });
    }
  });
}
