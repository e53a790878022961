/*
 * Builds the scenery and the track of the golden coaster, without its cars. Posts, rails, bulbs
 * and lights are separate calls that share the track name 'goldcoaster', so they follow one course
 * and the name must be the same in all of them. The station, the bull, the plants and the lamps
 * are then set at fixed places around that course.
 */
import { bull } from '../../kit/bull.ts';
import { GILT, litPaint, rideGround, roundBed, ticketBooth } from '../../kit/funfair.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { cypress } from '../../kit/trees.ts';
import { drawPosts, hangBulbs, layRails, lightTrack, station } from './track.ts';

/** Golden rails around a golden bull. */
export default function goldenCoaster(model: Model): void {
  model.lot = 44;
  rideGround(model, [94.8, 94.8], material('#58a83c', { pattern: 'lawn', size: 2.4 }), 16);
  drawPosts(model, 'goldcoaster', litPaint('#fff6e4', 0.4), 10);
  layRails(model, 'goldcoaster', {
    rail: GILT,
    tie: litPaint('#b3801c', 0.6),
    half: 1.3,
    thick: 0.48,
    spine: litPaint('#c8203c', 0.8),
  });
  hangBulbs(model, 'goldcoaster', ['#ffe08a', '#ffffff'], 2);
  lightTrack(model, 'goldcoaster', '#ffc04a', 18);
  station(model, '#c8203c', 30, { x: 0, y: 0.4, z: 34.6 });
  model.at({ x: 2, y: 0.4, z: 0 }, () => {
    // The two steps of the pedestal are 1.4 high each, so the bull stands at 2.8. The group moves
    // them together with their lights.
    model.cylinder([6, 5.4], 1.4, WHITE, {}, 24);
    model.cylinder([4.6, 4.2], 1.4, GILT, { y: 1.4 }, 24);
    bull(model, GILT, { y: 2.8, scale: 1.7 });
    for (const x of [-6, 6]) model.light(12, { x, y: 4, z: 6 }, '#ffc04a', 1.6);
  });
  for (const x of [-16, 20, 33]) roundBed(model, 3.6, ['#ffd23f', '#fff6f0', '#ff5a5a'], { x, y: 0.4, z: 1 });
  for (const [x, z] of [
    [-28, -28],
    [-14, -28],
    [2, -28],
    [18, -28],
    [30, -28],
    [-20, 24],
    [24, 24],
  ] as const)
    cypress(model, { x, y: 0.4, z, scale: 0.9 });
  // The ground reaches 47.4 from the middle, so 43 keeps the booth in the front corner. A smaller
  // ground would need new places for the booth and the lamps.
  ticketBooth(model, '#c8203c', { x: 43, y: 0.4, z: 43 });
  for (const [x, z] of [
    [-44, 42],
    [-22, 33],
    [22, 33],
  ] as const)
    streetLamp(model, { x, y: 0.4, z, scale: 1.4 }, 3);
}
