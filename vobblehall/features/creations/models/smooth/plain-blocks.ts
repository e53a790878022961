/*
 * Draws a model as cubes by following one ray per pixel through the grid, from the viewer down to
 * the ground. rowsOf supplies the ground point of each pixel, followRay walks from cell to cell
 * until it meets a block, and shade colours the side that was hit. Rays that meet nothing may
 * still end in the shadow on the ground.
 */
import { vxHash } from '../../../../../records/creations/voxels.ts';
import type { TurnedCells } from './field.ts';
import { RISE } from './light.ts';
import { type RayResult, rowsOf, type Shot } from './rows.ts';
import { WINDOW, WINDOW_GLOW } from './surface.ts';

/** The brightness of the visible sides of a block: towards x, towards y, and the top. */
const SIDES = [0.7, 0.86, 1.02] as const;
const SKY = { day: [0.67, 0.84, 1], night: [0.16, 0.24, 0.47] } as const;
/** How much each neighbouring block darkens a side. */
const SHADE = 0.07;
const AT_NIGHT = 0.46;
/** The width of the bright edge on a top, in cells. */
const EDGE = 0.06;

/** Draws some rows of a model as plain blocks, which is many times faster than a smooth surface. */
export function drawBlocks(cells: TurnedCells, shot: Shot, from: number, to: number) {
  return rowsOf(followRay(cells, shot), shot, from, to);
}

function followRay(cells: TurnedCells, { view: { VX, VY }, isNight, hasShadow }: Shot) {
  const { PX, PY, PZ, id } = cells;
  const [row, layer] = [PX, PX * PY];
  // One object serves all rays, so a result must be read before the next call. The colour isn't
  // reset, as it has no meaning while the opacity is 0.
  const sight: RayResult = { colour: [0, 0, 0], opacity: 0, light: [0, 0, 0] };
  const highest = (PZ - 2) / RISE;

  return (x: number, y: number) => {
    sight.light.fill(0);
    sight.opacity = 0;
    const last = Math.max(-x, -y, 0);
    // Distances are measured from the ground point up towards the viewer, so the ray enters at the
    // largest one still inside the model. In a model of 8 × 8 × 8 with x = 1 and y = 3, the limits
    // are 7, 5 and 9.2: it enters at 5 through the y side, in cell (6, 7, 4).
    let distance = Math.min(VX - x, VY - y, highest);
    // The side through which the ray enters its cell.
    let side = distance === highest ? 2 : distance === VY - y ? 1 : 0;
    let i = side === 0 ? VX - 1 : Math.floor(x + distance);
    let j = side === 1 ? VY - 1 : Math.floor(y + distance);
    let l = side === 2 ? PZ - 3 : Math.floor(RISE * distance);
    while (distance > last) {
      const cell = (l + 1) * layer + (j + 1) * row + i + 1;
      if (id[cell]) {
        shade(cell, side, x + distance - i, y + distance - j, l);
        return sight;
      }
      const toX = i - x;
      const toY = j - y;
      const toZ = l / RISE;
      // These are the distances at which the ray leaves the cell through its lower x, y and bottom
      // side. As the distance shrinks, the largest is reached first.
      distance = Math.max(toX, toY, toZ);
      if (distance === toZ) {
        side = 2;
        l--;
      } else if (distance === toY) {
        side = 1;
        j--;
      } else {
        side = 0;
        i--;
      }
      if (i < 0 || j < 0 || l < 0) break;
    }
    // Uses the same offset as the shadow in vxRender: the point (2.5, 3.7) is shaded by column (2,
    // 3).
    if (hasShadow) shadeGround(Math.floor(x - 0.25), Math.floor(y - 0.6));
    return sight;
  };

  function shade(cell: number, side: number, across: number, along: number, z: number) {
    const pair = id[cell] as number;
    const material = cells.pal[pair]?.[1] ?? 'matte';
    const isNeon = material === 'neon';
    const isWindow = isNight && material === 'glass' && side < 2 && cells.lit[cell];
    // The empty cell in front of the visible side. Blocks around it, in the plane of that side,
    // darken the side.
    const over = side === 2 ? cell + layer : side === 1 ? cell + row : cell + 1;
    const aside = side === 0 ? row : 1;
    const up = side === 2 ? row : layer;
    const around =
      Number(id[over - aside] !== 0) +
      Number(id[over + aside] !== 0) +
      Number(id[over + up] !== 0) +
      Number(side === 2 && id[over - up] !== 0);
    const free = 1 - SHADE * around;
    const height = side === 2 ? 1 : 0.84 + 0.16 * Math.min(1, (z + 1) / 6);
    const uneven = 1 + (vxHash(cell, side, 0) - 0.5) * (material === 'stone' ? 0.12 : 0.05);
    // Only the two edges away from the viewer are bright, and only where no block adjoins at the
    // same height.
    const isEdge = side === 2 && ((across < EDGE && !id[cell - 1]) || (along < EDGE && !id[cell - row]));
    const light = (SIDES[side] as number) * free * height * uneven * (isNight ? AT_NIGHT : 1);
    const sky = isNight ? SKY.night : SKY.day;
    const mirrored = material === 'glass' ? 0.45 : 0;
    sight.opacity = 1;
    for (let channel = 0; channel < 3; channel++) {
      const base = cells.colours[3 * pair + channel] as number;
      const lit = (base * (1 - mirrored) + (sky[channel] as number) * mirrored) * light;
      // Neon ignores shading. By day an edge moves a fifth of the way to white, so 0.5 becomes
      // 0.6.
      sight.colour[channel] = isNeon ? 1.1 * base : isEdge ? lit + (1 - lit) * (isNight ? 0.06 : 0.2) : lit;
      if (isNeon) sight.light[channel] = base;
      if (!isWindow) continue;
      sight.colour[channel] = WINDOW[channel] as number;
      sight.light[channel] = WINDOW_GLOW[channel] as number;
    }
  }

  function shadeGround(i: number, j: number) {
    if (i < 0 || j < 0 || i >= VX || j >= VY) return;
    const cell = (j + 1) * row + i + 1;
    if (!id[cell + layer] && !id[cell + 2 * layer]) return;
    sight.colour.fill(0);
    sight.opacity = isNight ? 0.35 : 0.22;
  }
}
