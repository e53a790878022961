/*
 * Builds a parcel depot: a hall with gates, oversized parcels and skylights on its roof, and a
 * yard with vans and a conveyor belt. The hall is pushed towards the back corner of the plot,
 * which leaves the yard free on the two sides where the vans stand. `drawWall` runs for each wall
 * that `onWalls` hands out and decides from the side number how many gates there are and which are
 * open. Parcel, skylight and van are small builders that take a placement and are reused with
 * other sizes, turns or colours.
 */
import { planter } from '../../kit/garden.ts';
import { cycle } from '../../kit/lists.ts';
import { BLACK, DARK, type Material, material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flatRoof } from '../../kit/roofs.ts';
import { airConditioner, solarPanels } from '../../kit/rooftop.ts';
import { paving, streetLamp } from '../../kit/street.ts';
import { roundTree } from '../../kit/trees.ts';
import { van } from '../../kit/van.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

const [WIDTH, DEPTH, HEIGHT] = [24, 19, 8];
const WALL = material('#e8e4da', { pattern: 'siding', size: 0.7 });
const PURPLE = material('#5b4bb5', { glow: '#7a68e0', strength: 0.2 });
const ORANGE = material('#ff8a2e', { glow: '#ff9238', strength: 0.3 });
const CARDBOARD = material('#d39a5c', { glow: '#ffa850', strength: 0.25 });
const GLOWING = material('#ffdca0', { glow: '#ffb347', strength: 1.5 });

/** Gates towards both streets, vans in front of them, and a huge parcel with a ribbon. */
export default function parcelHub(model: Model): void {
  paving(model, [31.6, 31.6], material('#8b8e95', { pattern: 'rough' }));
  // The hall ends at x 8.8 and z 3.9 on the plot, so the vans at x 12.8 and z 8.2 stand clear of
  // it.
  model.at({ x: -3.2, y: 0.16, z: -5.6 }, () => {
    model.box([WIDTH, HEIGHT, DEPTH], WALL);
    onWalls(model, [WIDTH, DEPTH], (length, side) => drawWall(model, length, side));
    flatRoof(model, [WIDTH + 0.5, DEPTH + 0.5], HEIGHT, PURPLE, { height: 0.9, cap: ORANGE });
    drawParcel(model, 6.4, { x: -4, y: HEIGHT + 0.2, z: -1.4, turn: 0.22 });
    drawParcel(model, 3.6, { x: 2.6, y: HEIGHT + 0.2, z: 1.4, turn: -0.3 });
    for (const z of [-7, -4.6]) airConditioner(model, { x: 9.4, y: HEIGHT + 0.1, z });
    for (const x of [-8.6, -4.2, 0.2, 4.6]) drawSkylight(model, { x, y: HEIGHT + 0.1, z: 6.4 });
    // `drawSkylight` lays its ridge along x, and the quarter turn makes this row run along z
    // beside the left edge.
    for (const z of [-6.6, -3.2, 0.2])
      drawSkylight(model, { x: -9.6, y: HEIGHT + 0.1, z, turn: Math.PI / 2 });
    solarPanels(model, 5, { x: 2.6, y: HEIGHT + 0.1, z: -6 });
  });
  drawSorter(model, { x: 2.4, y: 0.16, z: 12.6 });
  // The turn points these vans across the front, and the colours alternate. The second row starts
  // with the other colour.
  for (const [index, x] of [-13.2, -8.4, -3.6].entries())
    drawVan(model, index % 2 ? ORANGE : PURPLE, { x, y: 0.16, z: 8.2, turn: -Math.PI / 2 });
  for (const [index, z] of [-12.2, -6.2, -0.2].entries())
    drawVan(model, index % 2 ? PURPLE : ORANGE, { x: 12.8, y: 0.16, z });
  for (const x of [-15, -5.8]) streetLamp(model, { x, z: 15 }, 4.4);
  for (const z of [-15, 4]) streetLamp(model, { x: 15.2, z }, 4.4);
  roundTree(model, { x: 14, z: 14, scale: 0.7 });
  planter(model, { x: 10.8, z: 14.6 });
}

function drawWall(model: Model, length: number, side: number): void {
  // Odd sides are the shorter walls of 19. Three gates there and four on 24 give a similar spacing
  // of 6.33 and 6.
  const gates = side % 2 ? 3 : 4;
  model.box([length, 1, 0.2], PURPLE, { y: HEIGHT - 1.5 });
  for (let gate = 0; gate < gates; gate++) {
    // Centres each gate in its share of the wall. With four gates on 24 they are at -9, -3, 3 and
    // 9.
    const x = ((gate + 0.5) / gates - 0.5) * length;
    // Just sides 0 and 1 have open gates, and there every second one, starting with the first. The
    // open ones glow and show parcels, the others get a shutter with white slats.
    const isOpen = side < 2 && gate % 2 === 0;
    model.at({ x }, () => {
      model.box([3.8, 4.2, 0.3], DARK, { y: 0.3 });
      model.box([3.2, 3.6, 0.12], isOpen ? GLOWING : shaded(ORANGE, 0.95), { y: 0.4, z: 0.2 });
      if (isOpen)
        for (const left of [-0.8, 0.5]) model.box([1, 1, 0.1], CARDBOARD, { x: left, y: 0.4, z: 0.26 });
      else for (const y of [1.2, 2, 2.8]) model.box([3.2, 0.1, 0.1], WHITE, { y, z: 0.24 });
      for (const left of [-1.9, 1.9]) model.box([0.35, 1, 0.6], ORANGE, { x: left, z: 0.2 });
      wallWindow(model, [2.6, 0.9], { y: 5, z: 0.02 }, { lit: 0.9, bars: 1, frame: WHITE });
    });
    model.light(8, { x, y: 3.6, z: 3 }, '#ffb45c', 1.4);
  }
}

function drawSkylight(model: Model, place: Placement): void {
  const profile = [
    [-0.9, 0],
    [0.9, 0],
    [0, 0.9],
  ] as const;
  model.at(place, () => {
    // The triangle is stretched to a length of 3, and the turn lays that length along x.
    model.slab(profile, 3, GLOWING, { turn: Math.PI / 2 });
    // The four bars use the same triangle 1.08 times as large, so they enclose the glass like a
    // frame.
    for (const x of [-1.5, -0.5, 0.5, 1.5])
      model.slab(profile, 0.16, WHITE, { x, turn: Math.PI / 2, scale: 1.08 });
  });
}

/**
 * Draws a parcel whose ribbon, bow and label grow with its size. A size of 6.4 gives a height of
 * 4.99. The margins of 0.12 are fixed and lift the ribbon 0.06 off each side, so it does not merge
 * with the cardboard.
 */
function drawParcel(model: Model, size: number, place: Placement): void {
  const height = size * 0.78;
  model.at(place, () => {
    model.box([size, height, size], CARDBOARD);
    model.box([size * 0.18, height + 0.12, size + 0.12], ORANGE);
    model.box([size + 0.12, height + 0.12, size * 0.18], ORANGE);
    // The two halves of the bow are mirror images, each a flattened ball with a tail that hangs
    // towards the front.
    for (const side of [-1, 1]) {
      model.ball(size * 0.17, ORANGE, {
        x: side * size * 0.18,
        y: height + size * 0.1,
        scale: [1.35, 0.75, 0.7],
      });
      model.bar([0, height + 0.1, 0], [side * size * 0.26, height + 0.14, size * 0.28], size * 0.045, ORANGE);
    }
    model.ball(size * 0.09, shaded(ORANGE, 0.8), { y: height + size * 0.09 }, 2);
    model.box([size * 0.26, size * 0.2, 0.1], WHITE, { x: size * 0.28, y: height * 0.12, z: size / 2 });
  });
}

/** The conveyor belt from the hall to the yard. */
function drawSorter(model: Model, place: Placement): void {
  const length = 14;
  model.at(place, () => {
    // Dividing by 5 puts the first and the last of six pairs at -6.5 and 6.5, half a unit inside
    // the ends of the belt.
    for (let post = 0; post < 6; post++)
      for (const z of [-0.9, 0.9])
        model.box([0.2, 1.2, 0.2], STEEL, { x: (post / 5 - 0.5) * (length - 1), z });
    model.box([length, 0.4, 2.3], ORANGE, { y: 1.1 });
    // The black belt ends at 1.5 + 0.08 = 1.58, which is the height where the parcels stand.
    model.box([length, 0.08, 1.8], BLACK, { y: 1.5 });
    for (let parcel = 0; parcel < 8; parcel++) {
      // Three sizes and two ribbon colours repeat at different rates, so a pairing returns after
      // six parcels.
      const size = cycle([1.3, 0.9, 1.1], parcel);
      // Box and ribbon share this placement. The random turn is taken once, so the ribbon stays
      // aligned with its parcel.
      const at = { x: -6 + parcel * 1.7, y: 1.58, turn: 0.3 * model.random() };
      model.box([size, size * 0.8, size], CARDBOARD, at);
      model.box([size * 0.2, size * 0.8 + 0.05, size + 0.04], cycle([WHITE, PURPLE], parcel), at);
    }
    model.light(7, { x: -2, y: 3.6 }, '#ffb95e', 1);
  });
}

function drawVan(model: Model, paint: Material, place: Placement): void {
  // Scale comes after the spread and wins over a scale in the placement, so all vans are equally
  // large.
  model.at({ ...place, scale: 1.2 }, () => {
    van(model, paint);
    // The parcel picture is put on both flanks. Its white ribbon is 0.08 deep against 0.04, so it
    // stands out in front of the cardboard.
    for (const z of [-1.08, 1.08]) {
      model.box([1.1, 0.9, 0.04], CARDBOARD, { x: -1.2, y: 0.9, z });
      model.box([0.22, 0.9, 0.08], WHITE, { x: -1.2, y: 0.9, z });
    }
  });
}
