/*
 * Draws a pen pot tower with giant tools in it, two workshops with sawtooth roofs, and a crane
 * holding a house. The pot and its tools share one group, so their coordinates count from the
 * pot's axis, and the tools start below the dark disc that hides their feet. The workshops are
 * built from walls upwards, with `drawTooth` repeated along the roof. The crane uses `drawTruss`
 * for both mast and jib, turning the second on its side.
 */
import { curtainWall } from '../../kit/facades.ts';
import { glassSkin, ringOf, tintedGlass } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { DARK, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement } from '../../kit/model.ts';
import { gableRoof } from '../../kit/roofs.ts';
import { frontGardens, square } from '../../kit/square.ts';
import { onWalls, steps, WARM_LIGHT, wallWindow } from '../../kit/walls.ts';

const BRICK = material('#d9764a', { pattern: 'brick', size: 0.5 });
const YELLOW = material('#ffc533', { gloss: 0.25 });
const WOOD = material('#f0cfa0');
const CRANE = material('#f08a2c');
/**
 * Radius of the pot, shared by its glass, hoops, posts and inner disc.
 */
const CUP = 9.4;

/** A huge glass pen pot, workshops around it, and a crane that lifts a house. */
export default function builderCentre(model: Model): void {
  square(model);
  drawWorkshops(model);
  model.at({ x: -9, z: -9 }, () => {
    drawPot(model);
    // The tools begin at y 12 in the pot, below the disc at 14.6, so their lower ends need no
    // finish. Small rolls and tilts make them lean like loose pens.
    drawPencil(model, 34, { x: 1.8, y: 12, z: 3.6, roll: -0.1, tilt: 0.06 });
    drawBrush(model, { x: -4.4, y: 12, z: 2.6, roll: 0.16, tilt: 0.05 });
    drawRuler(model, { x: 4.4, y: 12, z: -3.4, roll: -0.2, turn: Math.PI / 4 });
    for (const [x, z] of [
      [9, 5],
      [5, 9],
    ] as const) {
      model.light(24, { x, y: 26, z }, '#ffc878', 0.9);
    }
  });
  drawCrane(model, { x: 17.4, z: -16.6 });
  frontGardens(model, 18, [12, 6.4]);
}

function drawPot(model: Model): void {
  const [floors, floor] = [7, 2.5];
  // Seven floors need eight rings, from 0.6 up to 18.1, since each floor of glass spans two
  // neighbours.
  const rings = Array.from({ length: floors + 1 }, (_, level) => ringOf(32, CUP, 0.6 + level * floor));
  glassSkin(model, rings, () => tintedGlass(model, { tint: '#2f9c9a', lit: 0.6 }));
  for (let level = 0; level <= floors; level++) {
    // The remainder is 0 for level 0 and level 7, so the bottom and top hoops are thick and those
    // between are thin.
    model.ring(CUP, level % floors ? 0.2 : 0.55, WHITE, { y: 0.6 + level * floor, tilt: Math.PI / 2 });
  }
  for (const [x, , z] of ringOf(16, CUP, 0))
    model.bar([x, 0, z], [x, 0.6 + floors * floor, z], 0.2, WHITE, 6);
  model.cylinder(CUP - 0.4, 0.1, DARK, { y: 14.6 }, 32);
}

function drawPencil(model: Model, length: number, place: Placement): void {
  model.at(place, () => {
    // Six flat sides, 60 degrees apart, form a hexagon. Their outer faces lie 2.7 from the axis,
    // which calls for a side of about 3.12, so boxes of 3.1 nearly meet at the corners. The
    // alternating shade keeps the sides apart.
    for (let side = 0; side < 6; side++) {
      model.at({ turn: (side * Math.PI) / 3 }, () =>
        model.box([3.1, length, 0.4], shaded(YELLOW, side % 2 ? 1 : 0.8), { z: 2.5 }),
      );
    }
    // Six segments continue the hexagon into the sharpened cone. The dark tip starts 0.05 before
    // the cone ends and is slightly wider there, which hides the joint.
    model.cylinder([2.95, 1], 5, WOOD, { y: length }, 6);
    model.cylinder([1.02, 0.08], 2.6, DARK, { y: length + 4.95 }, 12);
  });
}

function drawBrush(model: Model, place: Placement): void {
  // Starts at 24, inside the metal sleeve that ends at 24.2, swells to 2 and closes almost to a
  // point at 33.
  const bristles: FlatPoint[] = [
    [1.3, 24],
    [2, 26],
    [1.9, 28.4],
    [1, 31],
    [0.01, 33],
  ];
  model.at(place, () => {
    model.cylinder([0.9, 1.1], 20, material('#c9403a', { gloss: 0.4 }));
    model.cylinder([1.2, 1.4], 4.2, STEEL, { y: 20 });
    model.revolve(bristles, material('#3f7fe0', { gloss: 0.2 }));
  });
}

function drawRuler(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([4.2, 26, 0.7], material('#8fd06a', { gloss: 0.3 }));
    for (let mark = 0; mark < 12; mark++) {
      // Every third mark is twice as long. Adding half the width to -2.1 keeps the left ends on
      // the ruler's edge whatever the length, and the depth of 0.9 lets the marks show on both
      // faces.
      const width = mark % 3 ? 1 : 2;
      model.box([width, 0.3, 0.9], DARK, { x: -2.1 + width / 2, y: 3 + mark * 1.9 });
    }
  });
}

function drawWorkshops(model: Model): void {
  for (const [place, length] of [
    [{ x: 8.6, z: 6.6 }, 24],
    [{ x: -13, z: 8.6 }, 14],
  ] as const) {
    const size = [length, 11] as const;
    model.at(place, () => {
      steps(model, [size[0] - 2, size[1] + 1], 2, {}, WHITE);
      model.box([size[0], 6, size[1]], BRICK);
      onWalls(model, size, (wall) => {
        // A bay is about 3.6 wide: the 24 wall gets seven windows, the 14 wall four and the 11
        // walls three.
        const count = Math.round(wall / 3.6);
        for (let bay = 0; bay < count; bay++) {
          const x = ((bay + 0.5) / count - 0.5) * wall;
          wallWindow(model, [2.3, 3.4], { x, y: 1 }, { lit: 0.9, bars: 2, lintel: WHITE });
        }
        model.box([wall + 0.5, 0.5, 0.5], WHITE, { y: 5.7 });
        for (const x of [-wall / 4, wall / 4]) model.light(8, { x, y: 3, z: 2.6 }, '#ffbe70', 1.1);
      });
      // Picks a whole number of teeth near 4.7 wide and then divides the length evenly. A length
      // of 24 gives five of 4.8, and 14 gives three of about 4.67, so no part of the roof stays
      // open.
      const teeth = Math.round(size[0] / 4.7);
      for (let tooth = 0; tooth < teeth; tooth++)
        drawTooth(model, size[0] / teeth, size[1], ((tooth + 0.5) / teeth - 0.5) * size[0]);
    });
  }
}

/** A tiled slope with a vertical window that faces right. */
function drawTooth(model: Model, width: number, depth: number, x: number): void {
  const [half, z, height] = [width / 2, depth / 2, 2.6];
  const tiles = material('#4f8f8a', { pattern: 'seam', size: 0.7 });
  model.at({ x, y: 6.1 }, () => {
    // The slope climbs from the left edge to the full 2.6 at the right. The triangles close its
    // two ends, and the glass below fills the upright drop, turned a quarter so that it faces +x.
    model.quad([-half, 0, z], [half, height, z], [half, height, -z], [-half, 0, -z], tiles);
    for (const side of [-z, z]) model.triangles([-half, 0, side, half, 0, side, half, height, side], BRICK);
    model.at({ x: half, turn: Math.PI / 2 }, () =>
      curtainWall(
        model,
        depth,
        { columns: 6, rows: 1, floor: height },
        { lit: 0.9, light: WARM_LIGHT, frame: WHITE },
      ),
    );
  });
}

function drawCrane(model: Model, place: Placement): void {
  const [height, reach, back] = [30, 17, 6];
  model.at({ ...place, turn: Math.PI / 4 }, () => {
    model.box([4, 1, 4], STEEL);
    drawTruss(model, [0, 0], [0, height + 3]);
    // The truss is built upright, and the roll turns +y into -x. The jib so reaches 17 towards -x
    // and 6 towards +x, where the counterweight hangs. This is why the load's x is negative.
    model.at({ y: height, roll: Math.PI / 2 }, () => drawTruss(model, [0, -back], [0, reach]));
    model.box([2.6, 2.4, 2], STEEL, { x: back - 1, y: height - 2.6 });
    model.cushion(
      [2, 2.4, 2],
      material('#bfe6f2', { gloss: 0.6, glow: '#ffd08a', strength: 2 }),
      { x: -1.4, y: height - 2.6, z: 1.2 },
      0.3,
    );
    model.bar([0, height + 3.6, 0], [-reach + 2, height + 0.8, 0], 0.12, DARK, 5);
    model.bar([0, height + 3.6, 0], [back - 0.6, height + 0.8, 0], 0.12, DARK, 5);
    // The house hangs 12 below the jib's height, and the cable ends at a local y of 12 to meet it.
    // Both numbers must change together.
    model.at({ x: -reach + 3, y: height - 12 }, () => {
      model.bar([0, 6, 0], [0, 12, 0], 0.1, DARK, 5);
      model.box([5, 3.2, 4], WHITE);
      onWalls(model, [5, 4], () => wallWindow(model, [1.1, 1.3], { y: 1 }, { lit: 1 }));
      gableRoof(
        model,
        [5, 4],
        2,
        material('#e2503f', { pattern: 'tile', size: 0.5 }),
        WHITE,
        { y: 3.2 },
        { over: 0.4 },
      );
    });
    model.ball(0.4, material('#d8352a', { glow: '#ff4030', strength: 3.2 }), { y: height + 4 }, 1);
  });
}

/** A vertical lattice of four bars with braces. */
function drawTruss(model: Model, [, from]: FlatPoint, [, to]: FlatPoint): void {
  const [half, storey] = [0.75, 2.2];
  for (const x of [-half, half]) {
    for (const z of [-half, half]) model.bar([x, from, z], [x, to, z], 0.17, CRANE, 5);
  }
  // The slack of 0.1 absorbs rounding from repeated addition. The mast is 33 high, exactly 15
  // storeys of 2.2, and the last could otherwise be lost. The jib's 23 holds ten, which leaves a
  // short end without braces.
  for (let y = from, index = 0; y + storey <= to + 0.1; y += storey, index++) {
    // The starting side alternates, so a brace begins where the one below ended and the lattice
    // forms an unbroken zigzag.
    const lean = cycle([-half, half], index);
    for (const side of [-half, half]) {
      model.bar([lean, y, side], [-lean, y + storey, side], 0.11, CRANE, 5);
      model.bar([side, y, lean], [side, y + storey, -lean], 0.11, CRANE, 5);
    }
  }
}
