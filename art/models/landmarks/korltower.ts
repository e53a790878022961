import { coin } from '../../kit/emblems.ts';
import { curtainWall } from '../../kit/facades.ts';
import { planter } from '../../kit/garden.ts';
import { type Glazing, glassSkin, squareRing, tintedGlass } from '../../kit/glass.ts';
import { GOLD, material, STONE, WHITE } from '../../kit/material.ts';
import type { Model, Point } from '../../kit/model.ts';
import { bench, paving, streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { onWalls, WARM_LIGHT } from '../../kit/walls.ts';

const FLOORS = 22;
const FLOOR = 2.2;
const BOTTOM = 4.6;
const COLUMNS = 5;
const GLAZING: Glazing = { tint: '#1fa39a', lit: 0.5 };
const RIB = material('#f7c548', { gloss: 0.8, glow: '#ffb52e', strength: 0.5 });

/** A twisted tower with a golden coin on top. */
export default function korlTower(model: Model): void {
  paving(model, [15.6, 15.6]);
  drawHall(model);
  drawTwist(model);
  const top = BOTTOM + FLOORS * FLOOR;
  model.cylinder([3.2, 2.2], 0.8, WHITE, { y: top });
  coin(model, 3.3, { y: top + 0.7, turn: Math.PI / 4 });
  model.light(8, { x: 3, y: top + 3, z: 3 }, '#ffc24a', 1);
  for (const [x, z] of [
    [-6.8, 6.8],
    [6.8, -6.8],
  ] as const) {
    cypress(model, { x, z, scale: 0.75 });
  }
  planter(model, { x: 6.8, z: 6.8 });
  for (const along of [-3.4, 3.4]) {
    streetLamp(model, { x: along, z: 7.2 });
    streetLamp(model, { x: 7.2, z: along });
  }
  bench(model, { x: 0, z: 7.2 });
}

function drawHall(model: Model): void {
  model.box([11.6, 4.2, 11.6], STONE, { y: 0.16 });
  onWalls(model, [11.6, 11.6], () => {
    const glazing = { lit: 1, light: WARM_LIGHT, tint: '#6ab8a8', frame: GOLD, fin: 0.3 };
    curtainWall(model, 9, { columns: 6, rows: 1, floor: 3, y: 0.6 }, glazing);
    model.box([12.2, 0.4, 0.9], WHITE, { y: 4.1, z: 0.2 });
    model.light(6, { y: 2.2, z: 1.8 }, '#ffc070', 1);
  });
  model.box([11.8, 0.2, 11.8], WHITE, { y: 4.4 });
}

function drawTwist(model: Model): void {
  const widthOf = (floor: number) => 9.4 - 2.7 * (floor / FLOORS) ** 1.3;
  const turnOf = (floor: number) => (floor / FLOORS) * Math.PI * 0.75;
  const levels = Array.from({ length: FLOORS + 1 }, (_, floor) => floor);
  const rings = levels.map((floor) =>
    squareRing(widthOf(floor), BOTTOM + floor * FLOOR, { columns: COLUMNS, turn: turnOf(floor) }),
  );
  glassSkin(model, rings, () => tintedGlass(model, GLAZING));
  for (const floor of levels) {
    const width = widthOf(floor) + 0.55;
    model.box([width, 0.36, width], WHITE, { y: BOTTOM + floor * FLOOR - 0.18, turn: turnOf(floor) });
  }
  rings.slice(1).forEach((above, floor) => {
    for (let corner = 0; corner < 4 * COLUMNS; corner += COLUMNS) {
      model.bar(rings[floor]?.[corner] as Point, above[corner] as Point, 0.28, RIB, 6);
    }
  });
}
