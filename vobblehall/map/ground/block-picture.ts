import { blockOf, CN, isCanal, isRoad } from '../../../records/plots.ts';
import { lamplight } from '../light/evening.ts';
import { shadeGround } from '../light/ground-light.ts';
import { CUR, isWet } from '../light/light.ts';
import { TH, TW } from '../plots/grid.ts';
import { cCol } from '../plots/identity.ts';
import type { Surface } from '../shapes/paint.ts';
import { addDiamond, diamond } from '../shapes/plot-shape.ts';
import { ZEZO } from '../state.ts';
import { groundTile } from './ground-tiles.ts';
import { ownLayer } from './ownership.ts';
import { seaBake, shoreTile } from './shore.ts';
import { drawLampLight } from './street-lamps.ts';
import { myRoad } from './streets.ts';
import { drawWetStreets } from './wet-streets.ts';

type PlacedPlot = readonly [x: number, y: number, sx: number, sy: number];

/** The ground of a block, aligned with the pixels of the device. */
export interface BlockPicture {
  picture: HTMLCanvasElement;
  /** The scale and rotation that it was drawn for. */
  transform: DOMMatrix;
  /** The corner of the picture, in device pixels from the world's origin. */
  left: number;
  top: number;
}

/** The first column of blocks on the beach. */
const BEACH = 8;
/** Pixels around the block, for its soft edge. */
const EDGE_MARGIN = 2;

/** Draws the 8 × 8 plots of a block in the current light. Yields after each row. */
export function* drawBlock(bx: number, by: number, transform: DOMMatrix): Generator<void, BlockPicture> {
  const corners = [
    [8 * bx - 0.5, 8 * by - 0.5],
    [8 * bx + 7.5, 8 * by - 0.5],
    [8 * bx + 7.5, 8 * by + 7.5],
    [8 * bx - 0.5, 8 * by + 7.5],
  ].map(([x = 0, y = 0]) => transform.transformPoint({ x: ((x - y) * TW) / 2, y: ((x + y) * TH) / 2 }));
  const across = corners.map(({ x }) => x);
  const down = corners.map(({ y }) => y);
  const left = Math.floor(Math.min(...across)) - EDGE_MARGIN;
  const top = Math.floor(Math.min(...down)) - EDGE_MARGIN;
  const picture = document.createElement('canvas');
  picture.width = Math.ceil(Math.max(...across)) + EDGE_MARGIN - left;
  picture.height = Math.ceil(Math.max(...down)) + EDGE_MARGIN - top;
  const surface = picture.getContext('2d') as Surface;
  surface.setTransform(transform.a, transform.b, transform.c, transform.d, -left, -top);
  const plots = plotsOf(bx, by);
  yield* drawPlots(surface, plots, bx, by);
  yield;
  drawLight(surface, bx, by);
  ownLayer(surface, plots);
  return { picture, transform, left, top };
}

/** Draws the picture of a block. Copies it pixel by pixel unless the scale or rotation has changed. */
export function drawBlockPicture(surface: Surface, { picture, transform, left, top }: BlockPicture) {
  const { a, b, c, d, e, f } = surface.getTransform();
  surface.save();
  if (a === transform.a && b === transform.b && c === transform.c && d === transform.d) {
    surface.setTransform(1, 0, 0, 1, Math.round(e), Math.round(f));
    // Smoothing takes many times as long, even if nothing is scaled.
    surface.imageSmoothingEnabled = false;
  } else {
    const back = transform.inverse();
    surface.transform(back.a, back.b, back.c, back.d, 0, 0);
  }
  surface.drawImage(picture, left, top);
  surface.restore();
}

function* drawPlots(surface: Surface, plots: PlacedPlot[], bx: number, by: number) {
  if (bx >= BEACH) {
    for (const plot of plots) shoreTile(surface, ...plot);
    seaBake(surface, 8 * by - 0.5, 8 * by + 7.5, 8 * bx - 0.5, 8 * bx + 7.5);
  }
  for (const [index, plot] of plots.entries()) {
    if (index % 8 === 0) yield;
    groundTile(surface, ...plot);
  }
  yield;
  closeSeams(surface);
  surface.save();
  surface.globalCompositeOperation = 'source-atop';
  drawWeather(surface, plots.filter(isStreet));
  drawDistrict(
    surface,
    plots.filter((plot) => !isStreet(plot)),
  );
  surface.resetTransform();
  surface.beginPath();
  surface.rect(0, 0, surface.canvas.width, surface.canvas.height);
  shadeGround(surface);
  surface.restore();
}

function drawLight(surface: Surface, bx: number, by: number) {
  if (!lamplight()) return;
  surface.save();
  diamond(surface, ...placeOf(8 * bx + 3.5, 8 * by + 3.5), 8);
  surface.clip();
  for (let x = 8 * bx - 1; x <= 8 * bx + 8; x++)
    for (let y = 8 * by - 1; y <= 8 * by + 8; y++) drawLampLight(surface, x, y, ...placeOf(x, y));
  surface.restore();
}

function plotsOf(bx: number, by: number) {
  const plots: PlacedPlot[] = [];
  for (let x = 8 * bx; x < Math.min(CN, 8 * bx + 8); x++)
    for (let y = 8 * by; y < Math.min(CN, 8 * by + 8); y++) plots.push([x, y, ...placeOf(x, y)]);
  return plots;
}

function placeOf(x: number, y: number) {
  return [((x - y) * TW) / 2, ((x + y) * TH) / 2] as const;
}

function isStreet([x, y]: PlacedPlot) {
  return isRoad(x, y) || myRoad(x, y);
}

let copy: Surface | undefined;

/** Pixels between two plots are half transparent. Fills them with the pixels above and below. */
function closeSeams(surface: Surface) {
  copy ??= document.createElement('canvas').getContext('2d') as Surface;
  const { width, height } = surface.canvas;
  // Never shrinks, as creating a canvas takes longer than drawing on it.
  if (copy.canvas.width < width || copy.canvas.height < height)
    Object.assign(copy.canvas, {
      width: Math.max(width, copy.canvas.width),
      height: Math.max(height, copy.canvas.height),
    });
  copy.globalCompositeOperation = 'copy';
  surface.save();
  surface.resetTransform();
  surface.globalCompositeOperation = 'destination-over';
  for (const down of [1, -1]) {
    // Drawing a canvas onto itself takes ten times as long.
    copy.drawImage(surface.canvas, 0, 0);
    surface.drawImage(copy.canvas, 0, down);
  }
  surface.restore();
}

function drawWeather(surface: Surface, streets: PlacedPlot[]) {
  if (CUR.w === 'snow') tint(surface, streets, 'rgba(235,240,250,.3)');
  if (!isWet()) return;
  const paved = streets.filter(([x, y]) => !isCanal(x, y));
  tint(surface, paved, 'rgba(22,30,54,.34)');
  drawWetStreets(surface, paved);
}

function drawDistrict(surface: Surface, land: PlacedPlot[]) {
  const [x = 0, y = 0] = land[0] ?? [];
  const district = ZEZO.dist[blockOf(x, y)];
  if (district && CUR.w !== 'snow') tint(surface, land, cCol(district.tag, 50, 0.07));
}

function tint(surface: Surface, plots: PlacedPlot[], colour: string) {
  surface.beginPath();
  for (const [, , sx, sy] of plots) addDiamond(surface, sx, sy, 1);
  surface.fillStyle = colour;
  surface.fill();
}
