import { PARK_SIDE } from '../../../../../records/worlds/zire-vivi/ground.ts';
import { mkTex } from '../../../../map/ground/textures.ts';
import { css, type Rgb } from '../../../../map/light/colours.ts';
import { MOONLIT, shadedGround } from '../../../../map/light/ground-light.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import type { Cell } from '../../rotatable-grid.ts';
import { SURROUNDING_CELLS } from '../around.ts';
import { layOut, onGround, pkR } from '../places.ts';

/** The row of the street. */
export const STREET_ROW = PARK_SIDE + 3;
const WIDTH = 1.5;
const ENDS = [-SURROUNDING_CELLS - 0.5, PARK_SIDE - 0.5 + SURROUNDING_CELLS] as const;
/** Cells beyond the map over which the street fades. */
const FADE_DISTANCE = 6;
const ASPHALT: Rgb = [99, 97, 102];
/** On both sides of the square in front of the gate. */
export const CAR_PARKS = [
  { from: 5, to: 16 },
  { from: 31, to: 42 },
] as const;
/** The row of parked cars. */
export const PARKED = PARK_SIDE + 0.75;
const SQUARE = { from: 18.4, to: 28.6 };

export function drawForecourt(surface: Surface) {
  const inner = STREET_ROW - WIDTH / 2;
  fillBox(surface, [ENDS[0], inner - 0.12], [ENDS[1], STREET_ROW + WIDTH / 2 + 0.12], '#e6dcc4');
  fillBox(surface, [ENDS[0], inner], [ENDS[1], STREET_ROW + WIDTH / 2], mkTex().asph);
  for (const { from, to } of CAR_PARKS) {
    fillBox(surface, [from - 0.12, PARK_SIDE + 0.2], [to + 0.12, inner], '#e6dcc4');
    fillBox(surface, [from, PARK_SIDE + 0.32], [to, inner + 0.1], mkTex().asph);
  }
  fillBox(surface, [SQUARE.from - 0.1, PARK_SIDE - 0.5], [SQUARE.to + 0.1, inner], '#f1e6cd');
  fillBox(surface, [SQUARE.from, PARK_SIDE - 0.5], [SQUARE.to, inner - 0.1], mkTex().pave);
  onGround(surface, () => {
    surface.strokeStyle = 'rgba(255,255,255,.85)';
    surface.lineWidth = 0.035;
    for (const { from, to } of CAR_PARKS)
      for (let place = from; place <= to; place += 0.5)
        stroke(surface, [place, PARK_SIDE + 0.4], [place, PARK_SIDE + 1.1]);
    surface.strokeStyle = 'rgba(250,212,90,.9)';
    surface.setLineDash([0.4, 0.35]);
    stroke(surface, [ENDS[0], STREET_ROW], [ENDS[1], STREET_ROW]);
    surface.setLineDash([]);
    surface.strokeStyle = 'rgba(255,255,255,.85)';
    surface.lineWidth = 0.13;
    for (let bar = 0; bar < 6; bar++) {
      const v = inner + 0.16 + bar * 0.24;
      stroke(surface, [22.7, v], [24.3, v]);
    }
  });
}

/** Draws the ends of the street beyond the map. */
export function drawWayOut(surface: Surface) {
  const colour = shadedGround(ASPHALT, MOONLIT);
  onGround(surface, () => {
    for (const [end, direction] of [
      [ENDS[0], -1],
      [ENDS[1], 1],
    ] as const) {
      const last = end + direction * FADE_DISTANCE;
      const fading = surface.createLinearGradient(...pkR(end, STREET_ROW), ...pkR(last, STREET_ROW));
      fading.addColorStop(0, css(colour, 1));
      fading.addColorStop(1, css(colour, 0));
      surface.strokeStyle = fading;
      surface.lineWidth = WIDTH;
      stroke(surface, [end - direction * 0.1, STREET_ROW], [last, STREET_ROW]);
    }
  });
}

function stroke(surface: Surface, from: Cell, to: Cell) {
  layOut(surface, [from, to]);
  surface.stroke();
}

function fillBox(surface: Surface, [u0, v0]: Cell, [u1, v1]: Cell, paint: string | CanvasPattern) {
  onGround(surface, () =>
    layOut(surface, [
      [u0, v0],
      [u1, v0],
      [u1, v1],
      [u0, v1],
    ]),
  );
  surface.fillStyle = paint;
  surface.fill();
}
