/*
 * Builds the inverted coaster without its seats, which are a model of their own. The four track
 * calls share the name 'invcoaster' and so follow one course, while the station and the greenery
 * have fixed places that must be kept clear of it by hand.
 */
import { litPaint, rideGround, roundBed, ticketBooth } from '../../kit/funfair.ts';
import { material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush, palmTree } from '../../kit/trees.ts';
import { drawPosts, hangBulbs, layRails, lightTrack, station } from './track.ts';

/** Blue rails above violet lawns. Its posts stand beside the track, as the seats hang below it. */
export default function invertedCoaster(model: Model): void {
  model.lot = 44;
  // The ground is wider than it is deep and reaches 47.4 along x but only 39.4 along z. The places
  // below stay inside these limits, such as the booth at 42 and 35.
  rideGround(model, [94.8, 78.8], material('#4fa05a', { pattern: 'lawn', size: 2.4 }), 14);
  drawPosts(model, 'invcoaster', litPaint('#f2c531', 0.5), 10, -0.6);
  layRails(model, 'invcoaster', {
    rail: litPaint('#2f86f0', 1),
    tie: STEEL,
    half: 1,
    thick: 0.4,
    spine: litPaint('#1f5ec0', 0.9),
  });
  hangBulbs(model, 'invcoaster', ['#9fe0ff', '#ffffff'], 1.5, 0.8);
  lightTrack(model, 'invcoaster', '#6fb8ff', 16);
  station(model, '#2f86f0', 28, { x: 0, y: 0.4, z: 25 });
  for (const [x, z] of [
    [-26, -20],
    [-8, -20],
    [10, -20],
    [26, -20],
    [-20, 5],
  ] as const)
    palmTree(model, { x, y: 0.4, z, scale: 0.9 });
  // The bushes fill places between the palms and the station, two of them in the middle of the
  // lawn at z 5.
  for (const [x, z] of [
    [2, 5],
    [16, 5],
    [-42, 34],
    [24, 24],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.5 });
  for (const x of [-30, 22]) roundBed(model, 3.6, ['#b98cff', '#ffffff', '#7fd0ff'], { x, y: 0.4, z: 24 });
  ticketBooth(model, '#2f86f0', { x: 42, y: 0.4, z: 35 });
  for (const [x, z] of [
    [-44, 22],
    [-18, 24],
    [18, 24],
  ] as const)
    streetLamp(model, { x, y: 0.4, z, scale: 1.4 }, 3);
}
