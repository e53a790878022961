import { LAKE, RING } from '../../../../records/worlds/lakes/layout.ts';
import { hsh } from '../../../map/plots/hash.ts';
import { line, type Surface, spot } from '../../../map/shapes/paint.ts';
import { lakeDepths } from '../city/water/lake.ts';
import { lkP, onLake, traceLake, tracePath } from './places.ts';

/** The stream from the lake to the edge of the map. */
const STREAM = [
  [40.5, 31.4],
  [45, 31.2],
  [49, 31],
  [54, 31.3],
  [58, 30.8],
  [66, 31],
  [80, 31.3],
  [96, 30.8],
  [112, 31.2],
  [121, 31],
  [138, 31.2],
] as const;

export function drawWater(surface: Surface) {
  surface.lineJoin = surface.lineCap = 'round';
  for (const [width, colour] of [
    [62, 'rgba(214,196,140,.75)'],
    [52, '#e8d7a4'],
    [42, '#4fc3cf'],
    [26, '#36aec6'],
  ] as const) {
    tracePath(surface, ...STREAM);
    surface.strokeStyle = colour;
    surface.lineWidth = width;
    surface.stroke();
    if (width !== 52) continue;
    for (const [scale, sand] of [
      [1.15, 'rgba(214,196,140,.6)'],
      [1.11, '#e8d7a4'],
      [1.045, '#cdb883'],
    ] as const) {
      traceLake(surface, scale);
      surface.fillStyle = sand;
      surface.fill();
    }
  }
  traceLake(surface, 1.03);
  surface.save();
  surface.clip();
  surface.translate(...lkP(LAKE.u, LAKE.v));
  surface.scale(1, 0.5);
  surface.fillStyle = lakeDepths(surface.createRadialGradient(0, 0, 40, 0, 0, 440));
  surface.fillRect(-700, -700, 1400, 1400);
  surface.restore();
  traceLake(surface, 0.99);
  surface.strokeStyle = 'rgba(255,255,255,.4)';
  surface.lineWidth = 2;
  surface.stroke();
  drawLilies(surface);
}

function drawLilies(surface: Surface) {
  for (let lily = 0; lily < 34; lily++) {
    const angle = (hsh(lily, 21) / 1000) * 2 * Math.PI;
    const away = 0.8 + (hsh(21, lily) % 14) / 100;
    const [x, y] = onLake(away, angle);
    for (const pad of [0, 1, 2]) {
      const [left, top] = [x + (pad - 1) * 12 + (hsh(lily, pad) % 6), y + (pad % 2) * 5 - 2];
      spot(surface, 'rgba(10,60,80,.22)', left + 1, top + 1.4, 8.5, 4);
      spot(surface, pad ? '#69b552' : '#4f9a45', left, top, 8, 3.8);
    }
    if (lily % 3) continue;
    spot(surface, '#ffb9d2', x, y - 2, 4, 2.6);
    spot(surface, '#ffe28a', x, y - 2.6, 1.4, 1);
  }
}

export function drawBridges(surface: Surface) {
  for (const u of [RING[1], 121])
    for (const side of [-0.5, 0.5])
      for (const [colour, width, up] of [
        ['rgba(40,30,20,.35)', 7, -2],
        ['#b9ab90', 7, 3],
        ['#e6dcc6', 5, 6],
      ] as const) {
        const [from, to] = [lkP(u + side, 29.9), lkP(u + side, 32.1)];
        line(surface, colour, width, [from[0], from[1] - up], [to[0], to[1] - up]);
      }
}
