/*
 * Sets a round bar, a three-faced totem, torches, surfboards and tables on a sandy plot. The bar
 * is built from stacked rings, with one loop round the circle placing the poles, posts, stools and
 * drinks, and two layers of thatch on top. drawDrink serves both the counter and the tables.
 * Tints, tuft positions and pole shades draw on model.random, so the number and order of those
 * calls affect how the result looks.
 */
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, shaded, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { paving } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { stringLights } from '../../kit/yard.ts';

const SAND = material('#f2dba6', { pattern: 'rough' });
const STRAW = material('#d9a650', { pattern: 'plank', size: 0.22 });
const BAMBOO = material('#c9a050');
const FLAME = material('#ffb13a', { glow: '#ff9426', strength: 3 });
/**
 * Used for the surfboards and again for the totem's feathers, so a change here recolours both.
 */
const BOARDS = ['#ff6f5c', '#2fb5b8', '#ffce3f'];

/** A thatched round roof over the bar, and a wooden mask with glowing eyes. */
export default function tikiBar(model: Model): void {
  paving(model, [15.4, 15.4], SAND);
  model.at({ x: -1, y: 0.16, z: -1.4 }, () => drawBar(model));
  drawTotem(model, { x: 5.7, y: 0.16, z: 3.4, turn: Math.PI / 4 });
  for (const [x, z] of [
    [-6.6, 6.6],
    [1.4, 6.8],
    [6.8, -1.4],
    [6.8, 6.9],
    [-6.9, -2],
    [2.6, -6.9],
  ] as const)
    drawTorch(model, { x, y: 0.16, z });
  for (const [index, color] of BOARDS.entries())
    drawSurfboard(model, color, { x: -6.9 + index * 0.95, y: 0.16, z: 3.6 + index * 0.3 });
  for (const [x, z] of [
    [-3.6, 6],
    [-0.6, 6.2],
  ] as const)
    drawTable(model, { x, y: 0.16, z });
  palmTree(model, { x: -6.2, z: -5.6 });
  palmTree(model, { x: 6.2, z: -5.8, scale: 0.85 });
  bush(model, { x: 6.4, z: -3.4, scale: 0.6 }, '#e0528a');
  // The ends share their x and z with the first two torches, and 3.2 is the height of a torch's
  // light. Move those torches and this line together.
  stringLights(model, [-6.6, 3.2, 6.6], [1.4, 3.2, 6.8], 0.7);
}

function drawBar(model: Model): void {
  const radius = 4.4;
  model.cylinder(5.3, 0.3, WOOD, {}, 32);
  // The heights stack up: the floor ends at 0.3, the counter body at 1.8 and its top at 2, which
  // is where the drinks stand. The glowing core reaches 3.9 and so ends inside the thatch that
  // starts at 3.7.
  model.cylinder(radius, 1.5, BAMBOO, { y: 0.3 }, 24);
  model.cylinder(radius + 0.4, 0.2, shaded(WOOD, 0.8), { y: 1.8 }, 24);
  model.cylinder(1.7, 3.6, material('#ffce80', { glow: '#ffa63e', strength: 1.3 }), { y: 0.3 }, 18);
  // One pass over 24 positions, 15 degrees apart, serves four jobs. Every position gets a bamboo
  // pole, every fourth a roof post (6), every third a stool (8) and every odd one a drink (12).
  // Posts fall on even positions, so a drink never shares a position with one.
  for (let pole = 0; pole < 24; pole++) {
    const angle = (pole / 24) * 2 * Math.PI;
    const [x, z] = [Math.cos(angle), Math.sin(angle)];
    model.cylinder(
      0.16,
      1.5,
      shaded(BAMBOO, 0.8 + 0.4 * model.random()),
      { x: radius * x, y: 0.3, z: radius * z },
      6,
    );
    if (pole % 4 === 0) model.cylinder(0.2, 4, WOOD, { x: 4.5 * x, y: 0.3, z: 4.5 * z }, 8);
    if (pole % 3 === 0) model.cylinder(0.36, 0.95, shaded(WOOD, 0.9), { x: 5.6 * x, z: 5.6 * z }, 10);
    if (pole % 2) drawDrink(model, pole, { x: 4.45 * x, y: 2, z: 4.45 * z });
  }
  drawThatch(model, 6, 4, { y: 3.7 });
  // The upper layer starts at 6.5, well below the lower cone's tip at 7.7. Its 3.6 radius
  // overhangs the lower cone, which is only about 2.15 wide there, so the joint is covered.
  drawThatch(model, 3.6, 3.4, { y: 6.5 });
  model.ball(0.5, material('#f2c14a'), { y: 10 }, 1);
  for (const angle of [0.3, 1.3, 2.2, 3.6, 4.7, 5.6])
    model.light(7.5, { x: 5.4 * Math.cos(angle), y: 3, z: 5.4 * Math.sin(angle) }, '#ffa648', 1.6);
}

/**
 * Covers a cone with three rings of sloping tufts. Each ring is higher and narrower than the last,
 * roughly following the cone's side.
 */
function drawThatch(model: Model, radius: number, height: number, place: Placement): void {
  model.at(place, () => {
    model.cylinder([radius, 0.5], height, STRAW, {}, 28);
    for (let row = 0; row < 3; row++) {
      const reach = radius * (1 - row * 0.27);
      // The count follows the ring's radius so the density stays even. For a radius of 6 the rings
      // reach 6, 4.38 and 2.76 and get 54, 39 and 25 tufts.
      const tufts = Math.round(reach * 9);
      for (let tuft = 0; tuft < tufts; tuft++) {
        // The random part is scaled to 0.4 of one slot, which breaks up the even spacing while
        // keeping the tufts spread round the ring.
        const turn = ((tuft + 0.4 * model.random()) / tufts) * 2 * Math.PI;
        const straw = shaded(STRAW, 0.7 + 0.6 * model.random());
        model.at({ turn, y: row * height * 0.27 }, () =>
          model.bar([0, 0.5, reach * 0.88], [0, -0.55, reach * 1.06], [0.28, 0.1], straw, 5),
        );
      }
    }
  });
}

function drawDrink(model: Model, index: number, place: Placement): void {
  // The bar passes only odd numbers, and halving turns 1, 3, 5 into 0, 1, 2, so neighbouring
  // drinks step through the colours. The tables pass 2 and 4, which become 1 and 2 and so differ
  // too.
  const color = cycle(['#ff6f8a', '#ffb52e', '#5ad0c8'], index >> 1);
  model.at(place, () => {
    model.cylinder([0.16, 0.28], 0.6, material(color, { gloss: 0.7, glow: color, strength: 0.8 }), {}, 10);
    model.bar([0, 0.5, 0], [0.2, 0.95, 0], 0.04, WHITE, 4);
  });
}

function drawTotem(model: Model, place: Placement): void {
  const faces = ['#a8582c', '#2f9a8c', '#d87a2e'] as const;
  const eye = material('#ffe27a', { glow: '#ffb52e', strength: 2.4 });
  // The scale is written after the spread, so it replaces any scale in the given place.
  model.at({ ...place, scale: 1.15 }, () => {
    faces.forEach((color, index) => {
      const paint = material(color);
      // Blocks are 2.1 high and 2.15 apart. The third ends at 6.4, and the feathers start at 6.3
      // so that they are rooted in it.
      model.at({ y: index * 2.15 }, () => {
        model.cylinder([1.1, 1.2], 2.1, paint, {}, 14);
        model.box([2.6, 0.35, 0.7], shaded(paint, 0.6), { y: 1.65, z: 0.8 });
        for (const x of [-0.5, 0.5]) {
          model.ball(0.34, eye, { x, y: 1.3, z: 1.08, scale: [1, 1, 0.6] }, 1);
          // The flattened eye reaches forward to about 1.28. Centring the pupil at 1.3 keeps it
          // visible in front.
          model.ball(0.13, BLACK, { x, y: 1.3, z: 1.3 }, 0);
        }
        model.box([0.4, 0.7, 0.5], shaded(paint, 1.4), { y: 0.75, z: 1.1 });
        model.box([1.5, 0.5, 0.4], BLACK, { y: 0.18, z: 1 });
        for (let tooth = 0; tooth < 4; tooth++)
          model.box([0.24, 0.28, 0.46], WHITE, { x: -0.5 + tooth * 0.34, y: 0.36, z: 1.02 });
      });
    });
    for (let feather = 0; feather < 7; feather++) {
      // The lean runs from -0.9 to 0.9 and sets both spread and height. The middle feather rises
      // straight to 8.2, while the outer ones reach 2.16 sideways and only 7.3 up.
      const lean = (feather - 3) * 0.3;
      const paint = material(cycle(BOARDS, feather));
      model.bar([lean * 0.6, 6.3, 0], [lean * 2.4, 8.2 - Math.abs(lean), 0], [0.3, 0.12], paint, 6);
    }
  });
}

function drawTorch(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([0.1, 0.14], 2.8, BAMBOO, {}, 7);
    model.cylinder([0.18, 0.34], 0.5, WOOD, { y: 2.6 }, 8);
    model.cylinder([0.3, 0.02], 1, FLAME, { y: 3.05 }, 8);
    model.light(6.5, { y: 3.2 }, '#ff9c44', 1.3);
  });
}

function drawSurfboard(model: Model, color: string, place: Placement): void {
  model.at({ ...place, turn: 0.6, tilt: -0.12 }, () => {
    // A unit ball squeezed to half sizes of 0.5, 1.95 and 0.12 makes the board. The stripe is 0.27
    // deep against the board's 0.24, so it shows on both faces.
    model.ball(1, material(color, { gloss: 0.6 }), { y: 1.9, scale: [0.5, 1.95, 0.12] }, 3);
    model.box([0.12, 3.5, 0.27], WHITE, { y: 0.15 });
  });
}

function drawTable(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder(0.8, 1, WOOD, {}, 14);
    model.cylinder(1, 0.14, shaded(WOOD, 1.3), { y: 1 }, 16);
    // The table top ends at 1 + 0.14, so the glasses stand at 1.14.
    drawDrink(model, 2, { x: 0.3, y: 1.14 });
    drawDrink(model, 4, { x: -0.3, y: 1.14, z: 0.3 });
    for (const angle of [0.5, 2.6, 4.7])
      model.cylinder(
        0.36,
        0.6,
        shaded(BAMBOO, 0.9),
        { x: 1.5 * Math.cos(angle), z: 1.5 * Math.sin(angle) },
        10,
      );
  });
}
