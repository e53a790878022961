/*
 * Builds the fixed scenery of the wooden coaster: ground, trestle, rails, lights, station and
 * plants. It takes no view, so nothing here moves. Trestle, rails, bulbs and lamps are given the
 * same course name, which keeps them aligned, and the station and the plants are placed by hand to
 * suit that course.
 */
import { litPaint, rideGround, ticketBooth } from '../../kit/funfair.ts';
import { material } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';
import { flag, streetLamp } from '../../kit/street.ts';
import { bush, pine } from '../../kit/trees.ts';
import { besideTrack, drawTrestle, hangBulbs, layRails, lightTrack, station } from './track.ts';

/** A wooden trestle, with the lift hill at the back. */
export default function woodenCoaster(model: Model): void {
  model.lot = 44;
  rideGround(model, [94.8, 62.8], material('#5fa83a', { pattern: 'lawn', size: 2.4 }), 12);
  drawTrestle(model, 'woodcoaster', litPaint('#e9cf9f', 0.28));
  layRails(model, 'woodcoaster', {
    rail: litPaint('#d23c2c', 0.9),
    tie: litPaint('#a06a3a', 0.3),
    half: 1.5,
    thick: 0.42,
  });
  // At 2.4 the bulbs hang outside the rails at 1.5 and the trestle's posts at 2.2.
  hangBulbs(model, 'woodcoaster', ['#ffe3a0'], 2.4, 0.7);
  lightTrack(model, 'woodcoaster', '#ffc070', 16);
  station(model, '#1f9c5a', 28, { x: 0, y: 0.4, z: 18.6 });
  // Distances along the lap, so the flags stay beside the track at its own height.
  for (const metres of [168, 182]) {
    const [x, y, z] = besideTrack('woodcoaster', metres, 2.4);
    flag(model, 5, metres === 168 ? '#ffc932' : '#e2372f', { x, y, z, scale: 1.5 });
  }
  for (const [x, z, scale] of [
    [-20, -15, 1],
    [4, -15.4, 0.9],
    [16, -15, 1.1],
    [27, -15, 0.9],
    [37.4, -4, 0.7],
  ] as const)
    pine(model, { x, y: 0.4, z, scale });
  for (const [x, z] of [
    [-10, 3],
    [6, 3],
    [22, 3],
    [-26, 3],
    [-42, 4],
    [38, 27],
  ] as const)
    bush(model, { x, y: 0.4, z, scale: 1.4 });
  ticketBooth(model, '#1f9c5a', { x: 43, y: 0.4, z: 27 });
  for (const [x, z] of [
    [-43, 28],
    [24, 18],
    [-24, 18],
  ] as const)
    streetLamp(model, { x, y: 0.4, z, scale: 1.4 }, 3);
}
