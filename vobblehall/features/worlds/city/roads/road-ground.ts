import { GROUND } from '../../../../map/frame/layers.ts';
import { groundTile } from '../../../../map/ground/ground-tiles.ts';
import { visibleLand } from '../../../../map/ground/land.ts';
import { TH, TW } from '../../../../map/plots/grid.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { drawDistrictLand } from '../districts/district-land.ts';
import { mBand } from '../plot-drawing.ts';
import { type RoadKind, roadKind } from '../road-kinds.ts';
import { drawBridge, drawCanal, drawUpstream } from '../water/river-ground.ts';

type Drawn = (surface: Surface, x: number, y: number, sx: number, sy: number) => void;

/** Draws the river with its bridges, roundabouts, the green strips of avenues, and details on each district's land. */
export function install() {
  GROUND.v4Ocean.after('river', (surface) => {
    if (visibleLand(surface)) drawUpstream(surface);
  });
  groundTile.wrap('river', (drawPlot) => (surface, x, y, sx, sy) => {
    const draw = DRAW_BY_KIND.get(roadKind(x, y)) ?? drawPlot;
    draw(surface, x, y, sx, sy);
  });
  groundTile.after('road kinds', (surface, x, y, sx, sy) => {
    const kind = roadKind(x, y);
    if (kind) mapRoad(surface, x, sx, sy, kind);
    else drawDistrictLand(surface, x, y, sx, sy);
  });
}

const DRAW_BY_KIND = new Map<RoadKind | null, Drawn>([
  ['canal', drawCanal],
  ['bridge', drawBridge],
]);

/** The colour of the strip between the lanes. */
const STRIP_COLOURS = new Map<RoadKind, string>([
  ['blvd', '#dcc692'],
  ['ring', '#4f9638'],
  ['ave', '#62ad45'],
]);

function mapRoad(surface: Surface, x: number, sx: number, sy: number, kind: RoadKind) {
  if (kind === 'round') drawRoundabout(surface, sx, sy);
  const middle = STRIP_COLOURS.get(kind);
  if (!middle) return;
  const isAlongX = x % 8 !== 7;
  mBand(surface, sx, sy, '#d6cebd', { isAlongX, v: [-0.078, 0.078] });
  mBand(surface, sx, sy, middle, { isAlongX, v: [-0.052, 0.052] });
}

function drawRoundabout(surface: Surface, sx: number, sy: number) {
  const ring = (radius: number, lower = 0) => {
    surface.beginPath();
    const across = (radius * TW) / Math.SQRT2;
    surface.ellipse(sx, sy + lower, across, (across * TH) / TW, 0, 0, 2 * Math.PI);
  };
  ring(0.35);
  surface.setLineDash([3, 3]);
  surface.strokeStyle = 'rgba(245,245,245,.7)';
  surface.lineWidth = 1;
  surface.stroke();
  surface.setLineDash([]);
  for (const [radius, lower, colour] of [
    [0.17, 1, '#a59d8c'],
    [0.17, 0, '#e0d8c8'],
    [0.14, 0, '#5fab40'],
  ] as const) {
    ring(radius, lower);
    surface.fillStyle = colour;
    surface.fill();
  }
}
