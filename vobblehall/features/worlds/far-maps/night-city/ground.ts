import {
  XCOLUMNS,
  XLOTS,
  XMARK,
  XN,
  XROWS,
  type XSpot,
} from '../../../../../records/worlds/far-maps/layout.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { glowImg, shine } from '../../../../map/light/glow.ts';
import { shadeGround } from '../../../../map/light/ground-light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { bar, line, type Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { middleOf } from '../buildings.ts';
import { layOut, onGround, xP } from '../places.ts';
import { xOwn } from '../state.ts';
import { drawStreets } from '../streets.ts';
import { drawBay } from './bay.ts';
import { AMBER, BLOCK, CYAN, type Hue, PINK, QUAY, VIOLET } from './places.ts';

/** The colours in which lots glow. */
const HUES: readonly Hue[] = [PINK, CYAN, VIOLET, AMBER];
const EXTENT = 130;

export function paintGround(surface: Surface, part: Bounds) {
  const { left, top, right, bottom } = part;
  surface.fillStyle = '#5b5782';
  surface.fillRect(left, top, right - left, bottom - top);
  onGround(surface, () => drawBlocksAround(surface));
  drawPlaza(surface);
  drawStreets(surface, part, (u, v) => (XCOLUMNS.includes(u) && v > 33) || (XROWS.includes(v) && u < 5));
  surface.beginPath();
  surface.rect(left, top, right - left, bottom - top);
  shadeGround(surface);
  surface.fillStyle = 'rgba(58,24,120,.16)';
  surface.fill();
  drawBay(surface, part);
  onGround(surface, () => drawNeonLines(surface));
  for (const lot of [...XLOTS, ...XMARK.neon]) drawSpot(surface, part, lot);
  lightStreets(surface, part);
}

function drawBlocksAround(surface: Surface) {
  surface.fillStyle = '#47455f';
  for (let street = -EXTENT; street < EXTENT; street += BLOCK) {
    surface.fillRect(-EXTENT, street + 2.62, 2 * EXTENT, 0.76);
    surface.fillRect(street - 0.38, -EXTENT, 0.76, 2 * EXTENT);
  }
  surface.strokeStyle = 'rgba(255,214,120,.55)';
  surface.lineWidth = 0.05;
  surface.setLineDash([0.5, 0.5]);
  surface.beginPath();
  for (let street = -EXTENT; street < EXTENT; street += BLOCK) {
    surface.moveTo(-EXTENT, street + 3);
    surface.lineTo(EXTENT, street + 3);
    surface.moveTo(street, -EXTENT);
    surface.lineTo(street, EXTENT);
  }
  surface.stroke();
  surface.setLineDash([]);
}

const PLAZA: readonly Cell[] = [
  [1.5, -0.5],
  [QUAY, -0.5],
  [QUAY, 12.5],
  [1.5, 12.5],
];

function drawPlaza(surface: Surface) {
  for (const corners of [
    PLAZA,
    [
      [30.5, 12.5],
      [QUAY, 12.5],
      [QUAY, XN + 90],
      [30.5, XN + 90],
    ],
  ] as const) {
    onGround(surface, () => layOut(surface, corners));
    surface.fillStyle = mkTex().pave;
    surface.fill();
    surface.fillStyle = 'rgba(92,70,190,.5)';
    surface.fill();
  }
  onGround(surface, () => {
    surface.fillStyle = 'rgba(214,190,255,.2)';
    for (let u = 2; u <= 31; u++)
      for (let v = 0; v <= 12; v++) if ((u + v) % 2) surface.fillRect(u - 0.5, v - 0.5, 1, 1);
  });
}

function drawNeonLines(surface: Surface) {
  surface.globalCompositeOperation = 'lighter';
  for (const [width, alpha] of [
    [0.34, 0.16],
    [0.05, 0.85],
  ] as const) {
    surface.lineWidth = width;
    surface.strokeStyle = `rgba(${CYAN},${alpha})`;
    surface.beginPath();
    surface.moveTo(QUAY - 0.06, -EXTENT);
    surface.lineTo(QUAY - 0.06, EXTENT);
    surface.stroke();
    surface.strokeStyle = `rgba(${VIOLET},${alpha})`;
    surface.strokeRect(1.6, -0.4, 29.7, 12.8);
  }
  surface.globalCompositeOperation = 'source-over';
}

/** Built lots glow on the ground around them, and free ones have a glowing outline. */
function drawSpot(surface: Surface, part: Bounds, spot: XSpot) {
  const [x, y] = xP(...middleOf(spot));
  const wide = 64 * Math.max(spot.du, spot.dv);
  if (x + wide < part.left || x - wide > part.right || y + wide < part.top || y - wide > part.bottom) return;
  const hue = HUES[spot.slot % HUES.length] ?? PINK;
  if (xOwn('neon', spot.slot)) {
    if (spot.code !== 'marina') shine(surface, glowImg(...hue), 0.32, x, y, 1.9 * wide, 0.95 * wide);
    return;
  }
  const { u0, v0, du, dv } = spot;
  const [left, top, right, bottom] = [u0 - 0.36, v0 - 0.36, u0 + du - 0.64, v0 + dv - 0.64];
  const corners = [xP(left, top), xP(right, top), xP(right, bottom), xP(left, bottom)] as const;
  surface.globalCompositeOperation = 'lighter';
  for (const [width, alpha] of [
    [6, 0.14],
    [1.6, 0.8],
  ] as const)
    line(surface, `rgba(${hue},${alpha})`, width, ...corners, corners[0]);
  for (const [px, py] of corners) bar(surface, `rgba(${hue},.9)`, px - 1.3, py - 9, 2.6, 9);
  surface.globalCompositeOperation = 'source-over';
}

/** Draws the reflections of street lamps on wet asphalt. */
export function lightStreets(surface: Surface, { left, top, right, bottom }: Bounds) {
  for (const v of XROWS)
    for (const u of XCOLUMNS) {
      const [x, y] = xP(u, v);
      // The lamps beside a crossing shine this far.
      if (x < left - 165 || x > right + 165 || y < top - 90 || y > bottom + 90) continue;
      shine(surface, glowImg(...AMBER), 0.3, x, y, 150, 76);
      for (const [du, dv, hue] of [
        [2.5, 0, PINK],
        [0, 2.5, CYAN],
      ] as const) {
        const [lampX, lampY] = xP(u + du, v + dv);
        shine(surface, glowImg(...hue), 0.34, lampX, lampY, 170, 84);
        shine(surface, glowImg(...hue), 0.3, lampX, lampY + 8, 22, 70);
      }
    }
}
