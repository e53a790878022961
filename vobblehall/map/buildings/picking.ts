import { isRoad } from '../../../records/plots.ts';
import { attempt } from '../pictures/attempt.ts';
import { fleetingSurface } from '../pictures/fitted-pictures.ts';
import { tree } from '../shapes/trees.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv, plotAt } from '../view/camera.ts';
import { GR, grR } from '../view/projection.ts';
import { viewOf } from '../view/view.ts';
import { partAt } from './large-buildings.ts';
import { standTile } from './standing.ts';

/** The shadows in the pictures are fainter than that, of 255. */
const SOLID = 128;

let probe: CanvasRenderingContext2D | undefined;
let isPicking = false;

/** A tap on a tower means the tower, not the ground behind it. Trees and lamps let taps through. */
export function install() {
  plotAt.wrap('buildings', (inner) => (px, py) => (ZEZO.world ? null : buildingAt(px, py)) ?? inner(px, py));
  tree.wrap('taps', (draw) => (...args) => {
    if (!isPicking) draw(...args);
  });
}

/** Draws this one pixel of every building near it, the nearest to the viewer first. */
function buildingAt(px: number, py: number): Plot | undefined {
  const canvas = cv();
  const { cam, zoom } = ZEZO;
  if (!cam || !canvas?.clientWidth) return;
  probe ??= onePixel();
  const surface = probe;
  const sharpness = canvas.width / canvas.clientWidth;
  const scale = zoom * sharpness;
  const left = Math.round(cam.x * sharpness) - Math.floor(px * sharpness);
  const top = Math.round(cam.y * sharpness) - Math.floor(py * sharpness);
  Object.assign(GR, { r: grR(), up: true });
  const pixel = { canvas: surface.canvas, width: 1 / sharpness, height: 1 / sharpness };
  const { plots } = viewOf(pixel, { x: left / sharpness, y: top / sharpness }, sharpness);
  surface.setTransform(scale, 0, 0, scale, left, top);
  isPicking = true;
  const found = plots.findLast(([x, y, , , sx, sy]) => {
    if (isRoad(x, y)) return false;
    surface.clearRect(-left / scale, -top / scale, 1 / scale, 1 / scale);
    attempt(surface, 'a plot', () => standTile(surface, x, y, sx, sy));
    return (surface.getImageData(0, 0, 1, 1).data[3] ?? 0) > SOLID;
  });
  isPicking = false;
  if (!found) return;
  const { x, y } = partAt(found[0], found[1])?.tile ?? { x: found[0], y: found[1] };
  return { x, y };
}

function onePixel() {
  const surface = fleetingSurface({ willReadFrequently: true });
  Object.assign(surface.canvas, { width: 1, height: 1 });
  return surface;
}
