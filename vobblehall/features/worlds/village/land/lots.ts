import { bedsOf, type VillageLot, vBed } from '../../../../../records/worlds/village/layout.ts';
import { CUR } from '../../../../map/light/light.ts';
import type { Bounds } from '../../../../map/pictures/cached-layer.ts';
import { hsh } from '../../../../map/plots/hash.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { addRound, addSquare, isShown, layOut, vR } from '../places.ts';

const FURROWS = [-0.24, 0, 0.24];

export function drawLot(surface: Surface, part: Bounds, lot: VillageLot) {
  const { u0, w, v0, v1, hu, cv, dir, id } = lot;
  if (!isShown(part, [u0, v0], [u0 + w, v1])) return;
  const isGreen = CUR.w !== 'snow';
  const rows = v1 - v0 + 1;
  for (let column = 0; column < w; column++) {
    const [left, right] = [u0 + column - 0.5, u0 + column + 0.5];
    const corners = [
      [left, v0 - 0.5],
      [right, v0 - 0.5],
      [right, v0 + rows - 0.5],
      [left, v0 + rows - 0.5],
    ] as const;
    layOut(surface, corners);
    surface.fillStyle = isGreen ? `rgba(186,236,104,${column % 2 ? 0.3 : 0.18})` : 'rgba(255,255,255,.25)';
    surface.fill();
  }
  drawBeds(surface, lot, isGreen);
  surface.fillStyle = '#d8cbb0';
  surface.beginPath();
  for (const [step, away] of [0.52, 0.78, 1.04, 1.3].entries())
    addRound(surface, hu + (hsh(id, step) % 14) / 100 - 0.07, cv + dir * away, 0.1);
  surface.fill();
}

function drawBeds(surface: Surface, lot: VillageLot, isGreen: boolean) {
  const beds = Array.from({ length: bedsOf(lot) }, (_, bed) => vBed(lot, bed + 1));
  for (const [size, colour] of [
    [0.96, 'rgba(30,50,10,.25)'],
    [0.92, '#a06a3a'],
    [0.84, '#c98f55'],
    [0.78, isGreen ? '#6b452a' : '#a49a96'],
  ] as const) {
    surface.beginPath();
    for (const [u, v] of beds) addSquare(surface, u, v, size);
    surface.fillStyle = colour;
    surface.fill();
  }
  surface.beginPath();
  for (const [u, v] of beds)
    for (const aside of FURROWS) {
      surface.moveTo(...vR(u - 0.37, v + aside));
      surface.lineTo(...vR(u + 0.37, v + aside));
    }
  surface.strokeStyle = isGreen ? '#56351f' : '#8d827e';
  surface.lineWidth = 0.07;
  surface.stroke();
}
