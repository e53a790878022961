/*
 * Builds a long deck on posts with a bar, a beacon, parasols and palms on it, and moors boats
 * along both long sides. Things on the deck are drawn inside one placement at its surface, so
 * their own heights count from there; the posts and boats are placed outside it, from the ground
 * level of the model.
 */
import { cycle } from '../../kit/lists.ts';
import { DARK, material, WHITE, WOOD } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { parasol } from '../../kit/street.ts';
import { palmTree } from '../../kit/trees.ts';
import { door, onWalls, pane } from '../../kit/walls.ts';
import speedboat from '../ships/boat-speedboat.ts';
import yacht from '../ships/boat-yacht.ts';
import { CITY_LIGHT, gas, neonEdge } from './night.ts';

const LENGTH = 95;
const WIDTH = 15;
const CYAN = '#3fe8ff';
const DECK = material('#8a6440', { pattern: 'plank', size: 0.7, glow: '#5f4f8f', strength: 0.12 });

/** A pier with a bar in the middle, boats on both sides and a light at its end. */
export default function neonMarina(model: Model): void {
  // Thirteen posts per row run from x = -46.5 to 46.5, 7.75 apart. They reach 3.4, twice the
  // height of the deck's surface, so their tops show above it.
  for (let post = 0; post <= 12; post++)
    for (const z of [-6.8, 6.8])
      model.cylinder(0.6, 3.4, WOOD, { x: (post / 12 - 0.5) * (LENGTH - 2), z }, 10);
  model.box([LENGTH, 0.7, WIDTH], DECK, { y: 1 });
  neonEdge(model, [LENGTH, WIDTH], 1.3, CYAN, 0.4);
  // The deck's underside is at 1 and it is 0.7 thick, so 1.7 is its surface.
  model.at({ y: 1.7 }, () => {
    drawBar(model, { x: -4, z: -0.6 });
    drawBeacon(model, { x: 41, z: 0 });
    for (const [index, x] of [-41, -33, 15, 23, 31].entries()) {
      parasol(model, cycle(['#ff3cc8', '#3fe8ff', '#ffb52e'], index), {
        x,
        z: index % 2 ? -2.6 : 2.4,
        scale: 2,
      });
      model.light(11, { x, y: 5, z: 4 }, cycle(['#ff8ad8', CYAN, '#ffb070'], index), 1.4);
    }
    for (const x of [-27, 11]) palmTree(model, { x, z: -4, scale: 1.3 });
  });
  drawBoats(model);
  // Set after the boats, so that 0 is the value that remains even if a boat model assigns its own
  // lot.
  model.lot = 0;
}

function drawBar(model: Model, place: Placement): void {
  const size = [24, 9] as const;
  model.at(place, () => {
    model.box([size[0], 6, size[1]], DARK);
    onWalls(model, size, (length, side) => {
      if (side > 1) return;
      // A wall of 24 gets 8 panes and one of 9 gets 3, each in a slot 3 wide.
      const panes = Math.round(length / 3);
      for (let index = 0; index < panes; index++) {
        const x = ((index + 0.5) / panes - 0.5) * length;
        // The door replaces the fifth pane of the first wall. With 8 slots none is in the middle,
        // so it stands at (4.5 / 8 - 0.5) * 24 = 1.5.
        if (!side && index === 4) door(model, [2, 3.8], gas('#ff3cc8', 0.6), { x }, WHITE);
        else
          pane(
            model,
            [2.6, 3.8],
            material('#6a7fae', { pattern: 'pane', glow: model.pick(CITY_LIGHT), strength: 1.6 }),
            { x, y: 0.8, z: 0.05 },
          );
      }
      model.light(10, { y: 3, z: 4 }, '#ffb070', 1.5);
    });
    model.box([size[0] + 3, 0.6, size[1] + 3], WHITE, { y: 6 });
    neonEdge(model, [size[0] + 3, size[1] + 3], 6.2, '#ff3cc8', 0.45);
    model.at({ y: 7, turn: Math.PI / 4 }, () => drawGlass(model));
  });
}

/**
 * Draws a cocktail glass as a flat figure of bars at z = 0: a triangular bowl, a stem and a foot,
 * then the drink, a straw and a round fruit. The line of the drink at height 5.8 reaches 2.2 to
 * each side, just inside the bowl, which is about 2.33 from the middle there.
 */
function drawGlass(model: Model): void {
  const pink = gas('#ff3cc8');
  for (const side of [-1, 1]) {
    model.bar([side * 3.4, 7, 0], [0, 3.2, 0], 0.3, pink, 8);
    model.bar([0, 0.2, 0], [side * 1.8, 0.2, 0], 0.3, pink, 8);
  }
  model.bar([-3.4, 7, 0], [3.4, 7, 0], 0.3, pink, 8);
  model.bar([0, 0.2, 0], [0, 3.2, 0], 0.3, pink, 8);
  model.bar([-2.2, 5.8, 0], [2.2, 5.8, 0], 0.26, gas(CYAN), 8);
  model.bar([0.4, 4.9, 0], [3, 8.8, 0], 0.2, gas('#ffe08a'), 8);
  model.ball(0.7, gas('#6fff7a', 1.8), { x: 0.9, y: 5.7 }, 2);
}

function drawBeacon(model: Model, place: Placement): void {
  model.at(place, () => {
    model.cylinder([2.6, 1.9], 11, WHITE, {}, 24);
    // The shaft narrows from 2.6 to 1.9 over a height of 11, about 0.064 per unit. The rings
    // shrink at the same rate, which keeps each one equally deep in the wall; a new shaft size
    // needs a new factor.
    for (const [y, color] of [
      [2.4, '#ff3cc8'],
      [5.4, CYAN],
      [8.4, '#a05fff'],
    ] as const)
      model.ring(2.52 - y * 0.064, 0.28, gas(color), { y, tilt: Math.PI / 2 });
    model.cylinder(2.5, 0.5, DARK, { y: 11 }, 24);
    model.cylinder(1.5, 2.2, gas('#fff0c0', 3), { y: 11.5 }, 16);
    model.cylinder([2.1, 0.1], 1.6, DARK, { y: 13.7 }, 24);
    model.light(14, { y: 8, z: 5 }, '#ffe2b0', 1.6);
  });
}

/** The berth at the front right stays free for the owner's yacht. */
function drawBoats(model: Model): void {
  // Yachts take the even places here and the odd ones in the row behind, so the two sides don't
  // mirror each other.
  for (const [index, x] of [-40, -28, -16].entries())
    model.at({ x, z: 13, turn: Math.PI / 2, scale: 1.1 }, () =>
      index % 2 ? speedboat(model) : yacht(model),
    );
  for (const [index, x] of [-36, -22, 10, 24].entries())
    model.at({ x, z: -13.5, turn: -Math.PI / 2, scale: 1.1 }, () =>
      index % 2 ? yacht(model) : speedboat(model),
    );
}
