import { fountain } from '../../kit/garden.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { type Material, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Point } from '../../kit/model.ts';
import { solarPanels } from '../../kit/rooftop.ts';
import { square } from '../../kit/square.ts';
import { bench, streetLamp } from '../../kit/street.ts';
import { cypress, roundTree } from '../../kit/trees.ts';
import { WARM_LIGHT } from '../../kit/walls.ts';

const [OUTER, INNER] = [21, 14.4];
const FLOOR = 2.7;
const FLOORS = 3;
const LAWN = material('#62b03e', { pattern: 'lawn', size: 1.2 });
const FILAMENT = material('#fff3c4', { glow: '#ffd24a', strength: 3.2 });

/** A ring of offices around a park with a huge light bulb. */
export default function techCampus(model: Model): void {
  square(model);
  model.cylinder(INNER, 0.3, LAWN, {}, 48);
  drawRing(model);
  drawBulb(model);
  for (const [index, [x, , z]] of ringOf(12, 11.4, 0).entries()) {
    if (index % 3 === 0) cypress(model, { x, z, scale: 0.8 });
    else if (index % 3 === 1) roundTree(model, { x, z, scale: 0.62 });
    else bench(model, { x, y: 0.3, z, turn: Math.atan2(-x, -z) });
  }
  for (const [x, , z] of ringOf(4, 8.4, 0, { turn: Math.PI / 4 })) streetLamp(model, { x, z });
  fountain(model, { x: 20.4, z: 20.4, scale: 0.8 });
}

function drawRing(model: Model): void {
  const top = 0.4 + FLOORS * FLOOR;
  const levels = Array.from({ length: FLOORS + 1 }, (_, floor) => 0.4 + floor * FLOOR);
  for (const radius of [OUTER, INNER]) {
    const rings = levels.map((y) => ringOf(60, radius, y));
    glassSkin(model, rings, () => tintedGlass(model, { tint: '#3f9fc0', lit: 0.7, light: WARM_LIGHT }));
    const out = radius === OUTER ? 0.5 : -0.5;
    for (const y of levels)
      model.skin(
        [ringOf(60, radius, y - 0.25), ringOf(60, radius + out, y), ringOf(60, radius, y + 0.25)],
        WHITE,
      );
    for (const [x, , z] of ringOf(30, radius + out * 0.3, 0))
      model.bar([x, 0, z], [x, top, z], 0.16, WHITE, 5);
  }
  model.skin(
    [ringOf(60, OUTER + 0.6, top), ringOf(60, OUTER + 0.6, top + 0.8), ringOf(60, OUTER - 0.3, top + 0.8)],
    WHITE,
  );
  model.skin(
    [ringOf(60, INNER - 0.6, top), ringOf(60, INNER - 0.6, top + 0.8), ringOf(60, INNER + 0.3, top + 0.8)],
    WHITE,
  );
  model.skin([ringOf(60, OUTER - 0.3, top + 0.5), ringOf(60, INNER + 0.3, top + 0.5)], LAWN);
  const middle = (OUTER + INNER) / 2;
  for (let group = 0; group < 14; group++) {
    const turn = ((group + 0.5) / 14) * 2 * Math.PI;
    model.at({ y: top + 0.5, turn }, () => solarPanels(model, 3, { x: -1.7, z: middle }));
  }
  for (const [x, , z] of ringOf(10, OUTER + 1.8, 0)) model.light(8, { x, y: 3, z }, '#ffbe70', 1.1);
}

function drawBulb(model: Model): void {
  const outline: FlatPoint[] = [
    [3, 7],
    [3.2, 9],
    [4.4, 11.6],
    [6.2, 14.2],
    [7.5, 17],
    [7.9, 20],
    [7.4, 23],
    [5.9, 25.8],
    [3.6, 27.6],
    [0.9, 28.4],
  ];
  for (const [index, radius] of [2.2, 3.1, 3.3, 3.3, 3.3].entries()) {
    model.cylinder([radius, radius], 0.9, STEEL, { y: 0.3 + index * 1.4 }, 32);
    model.cylinder(
      [radius - 0.3, radius - 0.3],
      0.6,
      material('#8a929c', { gloss: 0.5 }),
      { y: 1.2 + index * 1.4 },
      32,
    );
  }
  const rings = outline.map(([radius, y]) => ringOf(24, radius, y));
  glassSkin(model, rings, () => warmGlass(model));
  for (const [level, ring] of rings.entries()) {
    const above = rings[level + 1];
    for (const [step, point] of ring.entries()) {
      if (step % 3 === 0 && above) model.bar(point, above[step] as Point, 0.2, WHITE, 5);
      model.bar(point, ring[(step + 1) % ring.length] as Point, 0.13, WHITE, 5);
    }
  }
  model.ball(1, FILAMENT, { y: 28.6 });
  model.at({ y: 20, turn: Math.PI / 4 }, () => {
    for (const part of [0.06, 0.28, 0.5, 0.72, 0.94]) {
      const [x, y] = [Math.cos(part * Math.PI), Math.sin(part * Math.PI)];
      model.bar([x * 10.4, y * 10.8, 0], [x * 13.4, y * 13.8, 0], 0.42, FILAMENT);
    }
  });
  model.light(20, { x: 5, y: 14, z: 5 }, '#ffd060', 1.6);
}

function warmGlass(model: Model): Material {
  const glow = model.pick(['#ffcf5a', '#ffdf8a', '#ffb84a']);
  const glass = material('#ffcc3a', { gloss: 0.7, glow, strength: 1.2 + 0.8 * model.random() });
  return shaded(glass, 0.85 + 0.3 * model.random());
}
