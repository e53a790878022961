import { XLOTS, XMARK, type XSpot } from '../../../../../records/worlds/far-maps/layout.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { shadeGround } from '../../../../map/light/ground-light.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import { bar, line, type Surface, spot } from '../../../../map/shapes/paint.ts';
import { layOut, onGround, xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { drawStreets } from '../streets.ts';
import { drawLake } from './lake.ts';
import { VALLEY_ROAD } from './places.ts';

/** Paints the ground. The moon tints the snow blue. */
export function paintGround(surface: Surface, part: Bounds) {
  const { left, top, right, bottom } = part;
  surface.fillStyle = mkTex().snow;
  surface.fillRect(left, top, right - left, bottom - top);
  onGround(surface, () => drawRuns(surface));
  onGround(surface, () => drawValleyRoad(surface));
  drawLake(surface);
  drawStreets(surface, part, (u, v) => u === VALLEY_ROAD && v > 33);
  onGround(surface, () => drawSnowOnStreets(surface));
  for (const lot of XLOTS) if (!xOwn('snow', lot.slot)) drawFreeLot(surface, lot);
  for (const lift of XMARK.snow) if (!xOwn('snow', lift.slot)) drawFreeRun(surface, lift);
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  shadeGround(surface);
  surface.fillStyle = `rgba(58,92,222,${(0.32 * CUR.night).toFixed(3)})`;
  surface.fill();
}

function drawRuns(surface: Surface) {
  const run = new Path2D();
  run.moveTo(2, -0.5);
  for (let v = 0; v <= 12; v++) run.lineTo(1.8 + 0.35 * Math.sin(1.3 * v), v);
  run.lineTo(34.6, 12.2);
  for (let v = 12; v >= 0; v--) run.lineTo(34.7 + 0.35 * Math.sin(1.1 * v + 2), v);
  run.lineTo(34, -7);
  run.lineTo(3, -7);
  run.closePath();
  surface.lineJoin = 'round';
  surface.strokeStyle = 'rgba(138,170,216,.28)';
  surface.lineWidth = 0.3;
  surface.stroke(run);
  surface.fillStyle = 'rgba(255,255,255,.62)';
  surface.fill(run);
  surface.save();
  surface.clip(run);
  surface.strokeStyle = 'rgba(120,156,210,.13)';
  surface.lineWidth = 0.05;
  surface.beginPath();
  for (let u = 2; u < 35; u += 0.17) {
    surface.moveTo(u, -7);
    surface.lineTo(u, 12.5);
  }
  surface.stroke();
  drawBumps(surface);
  drawTracks(surface);
  surface.restore();
}

function drawBumps(surface: Surface) {
  for (let bump = 0; bump < 70; bump++) {
    const [u, v] = [2 + 0.033 * hsh(bump, 3), 0.012 * hsh(3, bump)];
    const size = 0.5 + hsh(bump, bump) / 900;
    spot(surface, 'rgba(112,150,212,.1)', u + 0.25, v + 0.1, size, 0.6 * size);
    spot(surface, 'rgba(255,255,255,.4)', u - 0.1, v - 0.1, 0.9 * size, 0.5 * size);
  }
}

function drawTracks(surface: Surface) {
  surface.lineWidth = 0.035;
  for (let track = 0; track < 26; track++) {
    const from = 2.6 + 0.0315 * hsh(track, 8);
    const swing = 0.16 + hsh(8, track) / 3600;
    surface.strokeStyle = track % 3 ? 'rgba(110,148,210,.22)' : 'rgba(255,255,255,.8)';
    for (const ski of [0, 0.07]) {
      surface.beginPath();
      for (let v = -1; v <= 12; v += 0.2)
        surface.lineTo(from + ski + swing * Math.sin(1.9 * v + track) + 0.04 * v, v);
      surface.stroke();
    }
  }
}

function drawValleyRoad(surface: Surface) {
  for (const [width, colour] of [
    [1.3, 'rgba(150,178,220,.35)'],
    [1, '#8d94a4'],
    [0.1, '#f4f7fd'],
  ] as const) {
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    if (width < 0.5) surface.setLineDash([0.4, 0.5]);
    surface.beginPath();
    surface.moveTo(VALLEY_ROAD, 33.4);
    surface.lineTo(VALLEY_ROAD, 140);
    surface.stroke();
  }
  surface.setLineDash([]);
}

function drawSnowOnStreets(surface: Surface) {
  surface.fillStyle = 'rgba(236,242,252,.32)';
  surface.fillRect(4.5, 12.5, 26, 21);
  surface.strokeStyle = 'rgba(250,252,255,.95)';
  surface.lineWidth = 0.13;
  surface.lineJoin = 'round';
  for (const { u0, v0, du, dv } of XLOTS) surface.strokeRect(u0 - 0.5, v0 - 0.5, du, dv);
  surface.strokeRect(4.46, 12.46, 26.08, 21.08);
}

function drawFreeLot(surface: Surface, { u0, v0, du, dv }: XSpot) {
  const [left, top, right, bottom] = [u0 - 0.36, v0 - 0.36, u0 + du - 0.64, v0 + dv - 0.64];
  layOut(surface, [
    [u0 - 0.48, v0 - 0.48],
    [u0 + du - 0.52, v0 - 0.48],
    [u0 + du - 0.52, v0 + dv - 0.52],
    [u0 - 0.48, v0 + dv - 0.52],
  ]);
  surface.fillStyle = mkTex().snow;
  surface.fill();
  surface.fillStyle = 'rgba(255,255,255,.4)';
  surface.fill();
  const corners = [
    [left, top],
    [right, top],
    [right, bottom],
    [left, bottom],
    [left, top],
  ] as const;
  corners.slice(1).forEach((to, side) => {
    const from = corners[side] ?? to;
    drawFence(surface, xP(...from), xP(...to));
  });
}

const POSTS = 7;

function drawFence(
  surface: Surface,
  [x0, y0]: readonly [number, number],
  [x1, y1]: readonly [number, number],
) {
  line(surface, 'rgba(110,140,190,.35)', 2, [x0 + 2, y0 + 1.5], [x1 + 2, y1 + 1.5]);
  for (const up of [3.4, 7]) {
    line(surface, '#8a5a36', 1.7, [x0, y0 - up], [x1, y1 - up]);
    line(surface, '#ffffff', 0.8, [x0, y0 - up - 1], [x1, y1 - up - 1]);
  }
  for (let post = 0; post <= POSTS; post++) {
    const [x, y] = [x0 + ((x1 - x0) * post) / POSTS, y0 + ((y1 - y0) * post) / POSTS];
    bar(surface, '#74492b', x - 1.2, y - 10, 2.4, 10);
    spot(surface, '#ffffff', x, y - 10, 1.9, 1.2);
  }
}

/** Marks where a lift can be built. */
function drawFreeRun(surface: Surface, { u0, v0, dv }: XSpot) {
  surface.setLineDash([5, 7]);
  line(surface, 'rgba(74,112,184,.6)', 1.8, xP(u0 + 0.5, v0 + 0.4), xP(u0 + 0.5, v0 + dv - 1.2));
  surface.setLineDash([]);
}
