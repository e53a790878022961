/*
 * Builds the house from a few crooked parts, each drawn by its own function in the coordinates of
 * its place. Blocks put windows on their walls, while the tower and the porch reuse the block and
 * roof functions at a smaller size. Nested places add up, so the tower leans as a whole and its
 * upper block leans once more. The slants come from fixed numbers and sines, without chance, so
 * the picture is the same each time.
 */
import { rideGround, ticketBooth } from '../../kit/funfair.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model, Placement, Point } from '../../kit/model.ts';
import { onWalls } from '../../kit/walls.ts';

const WALL = material('#6a5688', { pattern: 'siding', size: 1.1 });
const TILES = material('#39304f', { pattern: 'tile', size: 1.1, glow: '#5a3aa8', strength: 0.3 });
const TRIM = material('#2a2238');
const SLIME = material('#b8ff5a', { glow: '#7dff2a', strength: 2.8 });
const GHOST = material('#f6fbff', { gloss: 0.4, glow: '#a8ffd8', strength: 1.7 });

/** A crooked mansion with green light in its windows, and a ghost above the roof. */
export default function hauntedHouse(model: Model): void {
  rideGround(model, [30.6, 30.6], material('#6f7a52', { pattern: 'lawn', size: 2.6 }), 4);
  model.box([5, 0.1, 8], material('#a39a8c', { pattern: 'slab', size: 1.4 }), { y: 0.4, x: 1, z: 11 });
  model.at({ x: -2, y: 0.4, z: -2 }, () => {
    drawBlock(model, [15, 13], 9, { roll: 0.03 });
    // The heights are stacked by hand: the lower block is 9 high, so the upper one starts at 9,
    // and with its own 7 the roof starts at 16. A change to one block must be carried on to the
    // parts above it.
    drawBlock(model, [9.6, 9.6], 7, { x: -1, y: 9, z: -1, roll: -0.06, turn: 0.06 });
    drawRoof(model, [9.6, 9.6], 6.6, { x: -1.5, y: 16, z: -1, roll: -0.08, turn: 0.06 });
    drawRoof(model, [15, 13], 2, { x: -0.2, y: 9, roll: 0.03 });
    drawTower(model, { x: 7, z: 5.4, roll: 0.07 });
    drawPorch(model, { z: 6.5, x: -1 });
    drawChimney(model, { x: -6.4, y: 9, z: 3 });
  });
  drawGhost(model, { x: -9.6, y: 21, z: 1, turn: 0.5, scale: 1.3 });
  drawTree(model, { x: -11.4, y: 0.4, z: 11 });
  for (const [x, z, turn] of [
    [-5, 12.6, 0.1],
    [-7.8, 13.4, -0.1],
    [12.6, -4, 1.6],
    [12.8, -8, 1.5],
  ] as const)
    drawGrave(model, { x, y: 0.4, z, turn });
  for (const [x, z] of [
    [5.4, 13],
    [13, -0.6],
  ] as const)
    drawPumpkin(model, { x, y: 0.4, z });
  ticketBooth(model, '#6a3fa0', { x: 12.4, z: 12.4, scale: 0.85 });
  for (const [x, y, z] of [
    [3, 5, 12],
    [12, 5, 3],
    [-6, 24, 6],
  ] as const)
    model.light(14, { x, y, z }, '#8dff6a', 1);
}

function drawBlock(model: Model, [width, depth]: FlatPoint, height: number, place: Placement): void {
  model.at(place, () => {
    model.box([width, height, depth], WALL);
    // The upper band is 0.6 high but starts only 0.5 below the top, so it also covers the edge of
    // the block.
    for (const y of [0, height - 0.5]) model.box([width + 0.6, 0.6, depth + 0.6], TRIM, { y });
    onWalls(model, [width, depth], (length, side) => {
      // There is about one window for every 5 of wall. A wall of 15 gets three, at -5, 0 and 5,
      // and one of 5.2 gets a single window in the middle. A wall shorter than 2.5 would get none.
      const count = Math.round(length / 5);
      for (let column = 0; column < count; column++)
        drawWindow(model, {
          x: ((column + 0.5) / count - 0.5) * length,
          y: height * 0.34,
          roll: 0.12 * Math.sin(column * 3 + side),
        });
    });
  });
}

function drawWindow(model: Model, place: Placement): void {
  // The same pointed outline serves twice, larger for the frame and at full size for the pane.
  const pointed = (scale: number): FlatPoint[] => [
    [-0.95 * scale, 0],
    [0.95 * scale, 0],
    [0.95 * scale, 2.3 * scale],
    [0, 3.5 * scale],
    [-0.95 * scale, 2.3 * scale],
  ];
  model.at(place, () => {
    // Frame, pane and bars lie at z 0.05, 0.16 and 0.3, so each stands out in front of the one
    // before. Lowering the larger frame by 0.35 makes it show below the pane too.
    model.slab(pointed(1.3), 0.3, TRIM, { y: -0.35, z: 0.05 });
    model.slab(pointed(1), 0.3, SLIME, { z: 0.16 });
    model.box([0.24, 3.2, 0.2], TRIM, { z: 0.3 });
    model.box([1.9, 0.24, 0.2], TRIM, { y: 1.5, z: 0.3 });
  });
}

function drawRoof(model: Model, [width, depth]: FlatPoint, height: number, place: Placement): void {
  // Four corners of a rectangle at one height, always in the same order, so that equal indexes in
  // two rings belong to the same edge of the roof. The lean moves the whole ring along x.
  const ring = (scale: number, y: number, lean = 0): Point[] => [
    [(-width / 2) * scale + lean, y, (depth / 2) * scale],
    [(width / 2) * scale + lean, y, (depth / 2) * scale],
    [(width / 2) * scale + lean, y, (-depth / 2) * scale],
    [(-width / 2) * scale + lean, y, (-depth / 2) * scale],
  ];
  // The rings shrink quickly at first and then slowly, which gives the roof its hollow curve, and
  // the lean bends the upper part sideways. The tip is at 1.3 times the height, so a roof of 6.6
  // ends at 8.58. It keeps a scale of 0.03, as at 0 the upper corners would fall together.
  const rings = [
    ring(1.22, 0),
    ring(0.72, height * 0.34),
    ring(0.4, height * 0.72, 0.4),
    ring(0.03, height * 1.3, 1.2),
  ];
  model.at(place, () => {
    model.box([width * 1.22, 0.3, depth * 1.22], TRIM, { y: -0.3 });
    for (const [level, above] of rings.slice(1).entries())
      for (let side = 0; side < 4; side++) {
        // The slice drops the first ring, so the same level in the full list is the ring below.
        const below = rings[level] as Point[];
        const next = (side + 1) % 4;
        // Going along the lower edge and back along the upper one keeps the corners in order
        // around the face. Another order would cross the sides or turn the face round.
        model.quad(
          ...([below[side], below[next], above[next], above[side]] as [Point, Point, Point, Point]),
          TILES,
        );
      }
  });
}

function drawTower(model: Model, place: Placement): void {
  model.at(place, () => {
    drawBlock(model, [5.2, 5.2], 9, {});
    drawBlock(model, [5.6, 5.6], 8, { y: 9, roll: -0.07 });
    // The block below leans by 0.07 over a height of 8, which moves its top by about 0.56, so the
    // roof is set 0.6 to the side.
    drawRoof(model, [5.6, 5.6], 8.4, { x: 0.6, y: 17, roll: -0.12 });
    // The pole has to meet the bent tip of the roof. The offset of 0.6, the lean of 1.2 and 1.3
    // from the roll add up to about 3.1, and the tip is just above 27.
    model.cylinder(0.14, 4, BLACK, { x: 3.2, y: 27 }, 5);
  });
}

function drawPorch(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([6.6, 0.9, 3.6], shaded(TRIM, 1.6), { z: 1.4 });
    model.slab(
      [
        [-1.8, 0],
        [1.8, 0],
        [1.8, 4],
        [0, 5.6],
        [-1.8, 4],
      ],
      0.5,
      material('#2a1020', { glow: '#ff5a2a', strength: 0.9 }),
      { y: 0.8, z: 0.3 },
    );
    // The posts lean inwards a little, from 2.8 at the foot to 2.63 under the roof at 6.4.
    for (const x of [-2.8, 2.8]) model.bar([x, 0.8, 2.8], [x * 0.94, 6.4, 2.7], 0.26, TRIM, 6);
    drawRoof(model, [5.8, 3.2], 2.2, { y: 6.4, z: 1.4, roll: 0.05 });
  });
}

function drawChimney(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([2, 7, 2], material('#7a5560', { pattern: 'brick', size: 0.7 }), { roll: 0.1 });
    // A roll of 0.1 moves the top of the 7 high shaft by 0.7, so the cap is moved by as much to
    // sit on it.
    model.box([2.7, 0.7, 2.7], TRIM, { x: -0.7, y: 7, roll: 0.1 });
  });
}

function drawGhost(model: Model, place: Placement): void {
  // Each pair is a radius and a height. The body narrows from 3 at the hem to almost nothing at
  // 7.2.
  const profile: FlatPoint[] = [
    [3, 0],
    [2.7, 2],
    [2.5, 4.4],
    [2, 6.1],
    [1, 7],
    [0.01, 7.2],
  ];
  model.at(place, () => {
    model.revolve(profile, GHOST, {}, 20);
    // Eight balls around the lower edge reach out to 2.2 + 1.15 = 3.35, beyond the body at 3, so
    // the hem looks wavy.
    for (let hem = 0; hem < 8; hem++) {
      const angle = (hem / 8) * 2 * Math.PI;
      model.ball(
        1.15,
        GHOST,
        { x: 2.2 * Math.sin(angle), y: 0.1, z: 2.2 * Math.cos(angle), scale: [1, 1.1, 1] },
        1,
      );
    }
    model.bar([0, 0.6, 0], [1, -3.4, 0], [1.9, 0.4], GHOST, 10);
    for (const side of [-1, 1]) {
      model.bar([side * 2, 3.4, 0.6], [side * 3.9, 5, 1.6], [0.9, 0.6], GHOST);
      // At height 5 the body is about 2.3 wide from its axis. The eyes are 2.27 out, so half of
      // each shows, and a change of the profile would hide them or make them float.
      model.ball(0.55, BLACK, { x: side * 0.85, y: 5, z: 2.1, scale: [1, 1.4, 0.6] }, 1);
    }
    model.ball(0.62, BLACK, { y: 3.4, z: 2.4, scale: [1, 1.3, 0.5] }, 1);
  });
}

function drawTree(model: Model, place: Placement): void {
  const bark = material('#4d4048');
  model.at(place, () => {
    model.bar([0, 0, 0], [0.6, 6, 0], [0.9, 0.5], bark);
    // Each row holds the height where the branch leaves the trunk, then the x, height and z of its
    // end.
    for (const [y, x, up, z] of [
      [4, 3.4, 7.4, 1],
      [5, -2.6, 8.6, 0.6],
      [6, 2, 10.6, -0.8],
      [3, -2.8, 5, 1.6],
    ] as const) {
      model.bar([0.5, y, 0], [x, up, z], [0.4, 0.14], bark, 6);
      // A twig leaves each branch at about 70% of its length. For the first one that is a height
      // of 5.7 + 0.8 = 6.5, close to the 6.4 of the branch itself.
      model.bar([x * 0.7, (y + up) / 2 + 0.8, z * 0.7], [x * 1.1, up - 0.6, z + 1.4], [0.2, 0.08], bark, 5);
    }
  });
}

function drawGrave(model: Model, place: Placement): void {
  const stone = material('#a8a6b0', { pattern: 'rough' });
  model.at(place, () => {
    model.cushion([1.9, 2.6, 0.6], stone, { tilt: -0.1 }, 0.29);
    model.box([2.4, 0.4, 1], shaded(stone, 0.8));
  });
}

function drawPumpkin(model: Model, place: Placement): void {
  const skin = material('#f08a2a', { glow: '#ff8a1e', strength: 1.6 });
  model.at(place, () => {
    // Six flattened balls are spread over half a turn only. Each one shows at two opposite sides,
    // so they give twelve ribs, and a full turn would put them on top of each other in pairs.
    for (let rib = 0; rib < 6; rib++)
      model.ball(
        1.15,
        cycle([skin, shaded(skin, 0.85)], rib),
        { y: 0.9, turn: (rib / 6) * Math.PI, scale: [1.1, 0.85, 0.5] },
        1,
      );
    model.cylinder(0.2, 0.8, material('#5a7a3a'), { y: 1.6 }, 6);
  });
}
