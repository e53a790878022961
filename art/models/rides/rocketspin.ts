/*
 * Draws six rockets around a lit tower for the moment given by the view. Each rocket's angle alone
 * decides its height and its pitch, so all of them follow one fixed wavy track around the tower.
 * Arms and rocket are drawn in a frame turned to that angle, where z points outwards and x along
 * the track. Paint and riders depend on the rocket's number, and the tower does not turn.
 */
import type { View } from '../../catalogue.ts';
import { star } from '../../kit/emblems.ts';
import {
  floodlights,
  GILT,
  litPaint,
  rideGround,
  rider,
  rotationOf,
  roundRailing,
  runningLights,
  ticketBooth,
} from '../../kit/funfair.ts';
import { ringOf } from '../../kit/glass.ts';
import { cycle } from '../../kit/lists.ts';
import { material, STEEL, shaded, WHITE } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const FLAME_LIGHT = '#ff6a24';
const TOWER = litPaint('#27408f', 0.9);
const BODY = material('#f6f2e8', { gloss: 0.5, glow: '#ffd0a0', strength: 0.5 });
const FINS = [litPaint('#e8402f', 1.1), litPaint('#ff9a2a', 1.1)];
const FLAME = material('#ffb13a', { glow: '#ff7a24', strength: 3 });
const [COUNT, TOP] = [6, 17];

/** Rockets that circle a tower with a moon on top, and move up and down. */
export default function rocketSpin(model: Model, view: View): void {
  const turn = rotationOf(view, COUNT);
  rideGround(model, [30.6, 30.6], material('#b6b9cb', { pattern: 'slab', size: 2 }), 13);
  roundRailing(model, 14.4, WHITE);
  ticketBooth(model, '#e8502f', { x: 12.5, z: 12.5, scale: 0.95 });
  drawTower(model, view);
  for (let rocket = 0; rocket < COUNT; rocket++) {
    const angle = turn + (rocket / COUNT) * 2 * Math.PI;
    // Two waves per lap, between 6 and 12.8. Rockets on opposite sides share a height, because
    // half a turn adds a whole wave.
    const height = 9.4 + 3.4 * Math.sin(angle * 2 + 0.6);
    model.at({ turn: angle }, () => {
      // Two parallel bars, 1.5 apart. Their inner ends stay at fixed heights and their outer ends
      // follow the rocket.
      for (const up of [0, 1.5]) model.bar([0, 8.6 + up, 1], [0, height + up - 0.6, 11], 0.3, STEEL, 6);
      // The cosine of the same phase is the slope of the height, so the nose lifts where the track
      // climbs and levels out at the crests. Change the phase in both places or the pitch no
      // longer fits the path.
      model.at({ y: height, z: 11.4, roll: 0.28 * Math.cos(angle * 2 + 0.6) }, () =>
        drawRocket(model, rocket),
      );
    });
  }
  floodlights(model, 10.5, '#ff9a5a');
}

/** A rocket that faces +x, with a trail of fire. */
function drawRocket(model: Model, index: number): void {
  const fins = cycle(FINS, index);
  const hull: FlatPoint[] = [
    [0.9, -4],
    [1.5, -2.6],
    [1.75, 0],
    [1.4, 2.4],
  ];
  const nose: FlatPoint[] = [
    [1.42, 2.4],
    [0.9, 3.9],
    [0.01, 5],
  ];
  // Hull, nose and fins are described upright along y, and this roll lays them down so that the
  // nose points to +x. The riders are drawn outside it and stay upright.
  model.at({ roll: -Math.PI / 2 }, () => {
    model.revolve(hull, BODY, {}, 20);
    model.revolve(nose, fins, {}, 20);
    model.cylinder([1.1, 0.8], 0.7, STEEL, { y: -4.5 }, 12);
    // The flame's wide end, at -4.4, reaches into the nozzle that starts at -4.5, so no gap shows
    // between them.
    model.cylinder([0.1, 0.95], 3.6, FLAME, { y: -8 }, 10);
    model.ring(1.72, 0.18, fins, { y: -0.6, tilt: Math.PI / 2 });
    // The extra eighth of a turn sets the four fins in an X, which leaves the top clear for the
    // riders.
    for (let fin = 0; fin < 4; fin++)
      model.slab(
        [
          [1.2, -1.6],
          [3, -4.6],
          [2.6, -5],
          [0.9, -3.9],
        ],
        0.4,
        fins,
        { turn: (fin / 4) * 2 * Math.PI + Math.PI / 4 },
      );
  });
  for (const x of [-1.2, 1]) rider(model, index % 2 ? 2 : 5, { x, y: 0.9, scale: 0.9 }, x < 0);
}

function drawTower(model: Model, view: View): void {
  const shaft: FlatPoint[] = [
    [6, 0.4],
    [5.4, 1.6],
    [2.8, 4],
    [2.2, TOP],
  ];
  model.revolve(shaft, TOWER, {}, 24);
  // The rings shrink from radius 2.65 to 2.47 going up, to suit the shaft's taper.
  for (const level of [5, 8, 11, 14])
    runningLights(model, ringOf(8, 2.75 - level * 0.02, level), FLAME_LIGHT, view, 0.4);
  model.cylinder([3.6, 3], 1.4, GILT, { y: TOP - 0.4 }, 16);
  model.ball(5, material('#f3e3a8', { glow: '#ffe08a', strength: 1.25 }), { y: TOP + 5.4 }, 3);
  for (const [x, y, z, size] of [
    [2.4, 7.4, 3.4, 1.3],
    [4.3, 4.2, 1.8, 1],
    [-0.6, 4.4, 4.6, 1.1],
    [0.8, 9.6, 2.2, 0.9],
  ] as const)
    model.ball(
      size,
      shaded(material('#d8b865', { glow: '#ffc860', strength: 0.9 }), 0.9),
      { x, y: TOP + y - 1, z },
      1,
    );
  model.ring(7, 0.36, FINS[1] ?? GILT, { y: TOP + 5.4, tilt: Math.PI / 2 - 0.35, roll: 0.3 });
  runningLights(model, ringOf(24, 5.9, 1.2), FLAME_LIGHT, view, 0.42);
  towardsTheViewer(model, TOP + 13.2, () => star(model, 2.2, FLAME, {}, 0.8));
  // The rod starts 0.6 inside the top of the moon and ends just below the star's centre, so it
  // joins the two.
  model.cylinder(0.25, 3, GILT, { y: TOP + 9.8 }, 6);
}
