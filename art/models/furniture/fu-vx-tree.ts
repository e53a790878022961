/*
 * Puts a pine on a round cloth, winds baubles and lights around it, sets a star on top and places
 * six presents at its foot. Baubles and lights share one routine, which takes a function for the
 * material, so one call cycles through colours and the other repeats a single glowing one. The
 * routine has its own idea of the tree's outline and does not look at the branches.
 */
import { star } from '../../kit/emblems.ts';
import { inRoom } from '../../kit/furnish.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, type Material, material, shaded } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { pine } from '../../kit/trees.ts';

const BAUBLES = ['#e5323b', '#ffc933', '#3f8ee8', '#f3f5fa', '#d94fa6'].map((color) =>
  material(color, { gloss: 0.8 }),
);
const LIGHT = material('#fff3b0', { glow: '#ffd45a', strength: 2.4 });
/**
 * Sets the height of the star and of the decorations. The pine gets its own scale and is not told
 * this value, so the two have to be changed together.
 */
const HEIGHT = 2.15;

/** A decorated Christmas tree with presents. */
export default function christmasTree(model: Model): void {
  inRoom(model, () => {
    model.lot = 8;
    model.cylinder([0.62, 0.3], 0.06, material('#c92f38'), {}, 32);
    model.ring(0.62, 0.035, material('#ffffff'), { y: 0.03, tilt: Math.PI / 2 });
    pine(model, { scale: 0.245, y: 0.02, turn: 0 }, '#2c8443');
    hang(model, 46, (index) => cycle(BAUBLES, index), 0.042, 0.3);
    // A different starting angle from that of the baubles keeps the lights from following the same
    // path.
    hang(model, 70, () => LIGHT, 0.017, 1.7);
    model.at({ y: HEIGHT + 0.12, turn: Math.PI / 4 }, () => star(model, 0.15, shaded(GOLD, 1.25), {}, 0.05));
    gift(model, [0.3, 0.22, 0.24], '#2f7fd8', '#ffe06a', { x: 0.58, z: 0.22, turn: 0.3 });
    gift(model, [0.22, 0.3, 0.22], '#e2484f', '#ffffff', { x: 0.26, z: 0.6, turn: -0.2 });
    gift(model, [0.34, 0.13, 0.26], '#49a95a', '#f04a5a', { x: 0.6, z: -0.2, turn: -0.2 });
    gift(model, [0.2, 0.16, 0.3], '#f0b432', '#8a3fc0', { x: -0.24, z: 0.64, turn: 0.4 });
    gift(model, [0.28, 0.2, 0.24], '#8f5ad0', '#ffe06a', { x: -0.58, z: -0.2, turn: 0.2 });
    gift(model, [0.22, 0.2, 0.22], '#f2f2f6', '#e2484f', { x: 0.1, z: -0.62, turn: 0.5 });
  });
}

/** Winds `count` objects around the branches, from the bottom to the top. */
function hang(
  model: Model,
  count: number,
  paint: (index: number) => Material,
  size: number,
  start: number,
): void {
  for (let index = 0; index < count; index++) {
    const part = (index + 0.5) / count;
    // Falls from 1 to 0 five times on the way up, like five tiers of branches that are wide below
    // and narrow above. It adds up to 0.05 to a radius that shrinks with height: of 46 baubles the
    // first hangs at about 0.6 and the last at about 0.05.
    const skirt = 1 - ((part * 5) % 1);
    const radius = 0.56 * (1 - part * 0.92) + 0.05 * skirt;
    const angle = start + index * 2.4;
    const place = {
      x: radius * Math.cos(angle),
      y: 0.34 + part * (HEIGHT - 0.5),
      z: radius * Math.sin(angle),
    };
    // The objects shrink from about 1.1 to 0.75 of the given size towards the top.
    model.ball(size * (1.1 - 0.35 * part), paint(index), place, 2);
  }
}

function gift(
  model: Model,
  [width, height, depth]: readonly [number, number, number],
  paper: string,
  ribbon: string,
  place: Placement,
): void {
  const [wrapping, band] = [material(paper, { gloss: 0.25 }), material(ribbon, { gloss: 0.4 })];
  model.at(place, () => {
    model.box([width, height, depth], wrapping);
    // The ribbons are slightly larger than the box, by 0.006 at each side and 0.008 on top. At
    // equal size their faces would coincide with the paper and flicker.
    model.box([width + 0.012, height + 0.008, 0.045], band);
    model.box([0.045, height + 0.008, depth + 0.012], band);
    for (const side of [-1, 1])
      model.ball(
        0.05,
        band,
        { x: side * 0.045, y: height + 0.03, scale: [1.1, 0.6, 0.6], roll: side * 0.5 },
        2,
      );
  });
}
