/*
 * Builds the fixed part of a steel coaster, without its cars. Posts, rails, bulbs and lights are
 * all given the key 'coaster', which has to be the same in each call so that they belong to one
 * track. Station, plants and lamps are then set around it.
 */
import { litPaint, rideGround, roundBed, ticketBooth } from '../../kit/funfair.ts';
import { material, STEEL } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { streetLamp } from '../../kit/street.ts';
import { bush, roundTree } from '../../kit/trees.ts';
import { drawPosts, hangBulbs, layRails, lightTrack, station } from './track.ts';

const RED = litPaint('#e2372f', 0.9);

/** Red steel on white posts, with a steep first drop at the back, and bends that get lower and lower. */
export default function steelCoaster(model: Model): void {
  model.lot = 36;
  rideGround(model, [78.8, 62.8], material('#62b03e', { pattern: 'lawn', size: 2.4 }), 12);
  drawPosts(model, 'coaster', litPaint('#eef1f4', 0.3));
  layRails(model, 'coaster', {
    rail: RED,
    tie: STEEL,
    half: 1.25,
    thick: 0.4,
    spine: litPaint('#b8231f', 0.7),
  });
  hangBulbs(model, 'coaster', ['#fff0c0', '#ff8a5a'], 1.9);
  lightTrack(model, 'coaster', '#ff9a6a');
  station(model, '#e2372f', 24, { x: -4, y: 0.4, z: 19.2 });
  // Trees, bushes and lamps have fixed coordinates that are not checked against the track, so a
  // change to its course means looking through these lists again.
  for (const [x, z, scale] of [
    [-8, -17, 1],
    [7, -17.4, 0.9],
    [19, -17, 1],
    [-28, -10, 0.8],
  ] as const)
    roundTree(model, { x, y: 0.4, z, scale });
  for (const [x, z] of [
    [-27, 14],
    [12, 0],
    [-2, 2],
    [36, 2],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.4 });
  roundBed(model, 3.4, ['#ffd23f', '#ff6b6b', '#fff6f0'], { x: 26, y: 0.4, z: 2 });
  ticketBooth(model, '#e2372f', { x: 34.6, y: 0.4, z: 28 });
  for (const [x, z] of [
    [-36, 27],
    [16, 17.6],
    [36.6, 10],
  ] as const)
    streetLamp(model, { x, y: 0.4, z, scale: 1.4 }, 3);
}
