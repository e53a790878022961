/*
 * Builds a carousel whose horses and tent cones share one turn angle, while the deck, the mirrored
 * column, the eaves and the lights stand still. The horses also rise and fall with the view's
 * progress. Coats, manes, saddles and leaps alternate from horse to horse, so the ride looks the
 * same after a turn of two places, or 60 degrees; an odd number of horses would break this.
 */
import type { View } from '../../catalogue.ts';
import {
  floodlights,
  GILT,
  litPaint,
  progressOf,
  rideGround,
  rotationOf,
  roundRailing,
  runningLights,
  stripedCone,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { CREAM, type Material, material, shaded, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';

const ROSE = litPaint('#f2638f', 1.1);
const MILK = litPaint('#fff3dc', 0.9);
const ROSE_LIGHT = '#ff6f9c';
const COATS = [material('#fbf6ea', { gloss: 0.4 }), material('#b4652f', { gloss: 0.4 })];
const SADDLES = [material('#e8413c'), material('#2f86e0')];
const MIRROR = material('#cfe8f2', { gloss: 1, glow: '#ffc27a', strength: 1.1 });
const HORSES = 12;
const EAVES = 12.6;

/** White and brown horses below a pink and cream tent. */
export default function carousel(model: Model, view: View): void {
  const turn = rotationOf(view, HORSES);
  rideGround(model, [30.6, 30.6], material('#d9b48f', { pattern: 'slab', size: 2 }), 9);
  roundRailing(model, 14.3, WHITE);
  ticketBooth(model, '#f2638f', { x: 12.4, z: 12.4, scale: 0.95 });
  model.at({ y: 0.4 }, () => {
    model.cylinder(12.4, 0.9, CREAM, {}, 40);
    model.cylinder(12, 0.2, material('#c98a55', { pattern: 'plank', size: 0.8 }), { y: 0.9 }, 40);
    drawColumn(model);
    for (const [horse, [x, , z]] of ringOf(HORSES, 9.6, 0, { turn }).entries()) {
      // Adding half a cycle per horse makes neighbours move against each other: at progress 0.25
      // an even horse is at height 3.6 and an odd one at 1.8.
      const leap = Math.sin(2 * Math.PI * progressOf(view) + horse * Math.PI);
      // The same angle as the horse's place on the ring, so its +x side, with the head, points
      // along the circle.
      const heading = turn + (horse / HORSES) * 2 * Math.PI;
      // The pole ignores the leap and spans from 1 to EAVES, so the horse slides along it.
      model.cylinder(0.17, EAVES - 1, GILT, { x, y: 1, z }, 6);
      drawHorse(model, horse, { x, y: 2.7 + 0.9 * leap, z, turn: heading, roll: 0.12 * leap });
    }
    drawTent(model, turn, view);
  });
  floodlights(model, 10.5, '#ff9a9a');
}

function drawColumn(model: Model): void {
  model.cylinder(3.6, EAVES, ROSE, { y: 1 }, 12);
  for (let side = 0; side < 12; side++)
    model.at({ turn: (side / 12) * 2 * Math.PI, y: 2.6 }, () => {
      model.box([1.5, 7, 0.2], GILT, { z: 3.55 });
      // The mirror lies 0.1 further out than its frame, which leaves a gilt border of 0.2 at the
      // sides and 0.4 above and below.
      model.box([1.1, 6.2, 0.2], MIRROR, { y: 0.4, z: 3.65 });
    });
}

function drawHorse(model: Model, index: number, place: Placement): void {
  const coat = cycle(COATS, index);
  const mane = index % 2 ? material('#3f2313') : GILT;
  model.at({ scale: 1.35, ...place }, () => {
    model.ball(1, coat, { y: 1.4, scale: [1.65, 0.82, 0.7] });
    model.bar([1.1, 1.7, 0], [2.1, 3.1, 0], [0.62, 0.4], coat);
    model.bar([1.95, 3.2, 0], [2.95, 2.6, 0], [0.46, 0.28], coat);
    model.bar([0.8, 2.4, 0], [1.8, 3.7, 0], 0.22, mane, 6);
    model.bar([-1.5, 1.8, 0], [-2.5, 0.7, 0], [0.34, 0.12], mane, 6);
    for (const z of [-0.42, 0.42]) {
      drawLeg(model, coat, [1.1, 2.3, 1.7], z);
      drawLeg(model, coat, [-1.1, -1.9, -2.5], z);
    }
    model.cushion([1.4, 0.5, 1.6], cycle(SADDLES, index), { y: 1.95, x: -0.1 }, 0.2);
    // At 1.56 across, this is wider than the body (2 * 0.7 = 1.4), so it shows on both flanks.
    model.box([0.9, 1.1, 1.56], cycle(SADDLES, index), { y: 1, x: -0.1 });
  });
}

function drawLeg(model: Model, coat: Material, [hip, knee, hoof]: [number, number, number], z: number): void {
  model.bar([hip, 1, z], [knee, 0.3, z], [0.32, 0.2], coat, 6);
  model.bar([knee, 0.3, z], [hoof, -0.5, z], [0.2, 0.18], shaded(coat, 0.8), 6);
}

/** The tent turns with the horses. Its stripes repeat, so that the animation can loop. */
function drawTent(model: Model, turn: number, view: View): void {
  const cloth = [ROSE, MILK];
  model.at({ y: EAVES }, () => {
    model.cylinder(12.2, 0.5, GILT, {}, 36);
    for (const [board, [x, , z]] of ringOf(24, 12.2, 0).entries()) {
      const heading = (board / 24) * 2 * Math.PI;
      // Boards stand about 3.2 apart and are 3.4 wide, so they overlap without gaps.
      model.ball(1, cycle([MILK, ROSE], board), { x, y: 0.2, z, turn: heading, scale: [1.7, 1.5, 0.3] }, 1);
    }
    runningLights(model, ringOf(32, 12.7, 1.1), ROSE_LIGHT, view, 0.42);
    // With 24 stripes, each horse place of 30 degrees covers one pink and one cream stripe. The
    // upper cone has 12, which repeat after 60 degrees.
    model.at({ turn }, () => stripedCone(model, [12.1, 5], cloth, 24, { y: 1.6 }));
    // The drum starts below the tip of the large cone (1.6 + 5 = 6.6) and ends at 7.4, where the
    // small cone begins.
    model.cylinder([2.6, 2.2], 1.8, GILT, { y: 5.6 }, 12);
    runningLights(model, ringOf(8, 2.7, 7.3), ROSE_LIGHT, view, 0.42);
    model.at({ turn }, () => stripedCone(model, [3.2, 2.8], cloth, 12, { y: 7.4 }));
    model.ball(0.8, material('#ffe28a', { gloss: 0.8, glow: '#ffd070', strength: 3.4 }), { y: 10.6 });
  });
}
