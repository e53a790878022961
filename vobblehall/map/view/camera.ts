import { ISLAND } from '../../../records/plots.ts';
import { slot } from '../../core/slot.ts';
import { $ } from '../../shared/elements.ts';
import { TH, TW } from '../plots/grid.ts';
import { v3Mine } from '../plots/identity.ts';
import { returnToCity } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { KORL_ZEZO, type WorldRecord, worldNow } from '../worlds.ts';
import { GR, GT, GTi, grR } from './projection.ts';
import { mR, mRi, mRot } from './turns.ts';

const MAX_ZOOM = 2.6;
const MIN_ZOOM = 0.2;
/** The distance in plots at which two plots fit on a phone's screen. */
const IN_SIGHT = 6;

/** The middle of the canvas in CSS pixels, when the camera was last set. */
let middleOfMap: Plot = { x: 0, y: 0 };

/** The canvas of the map, shared by all worlds. */
export function cv() {
  return $<HTMLCanvasElement>('ccv');
}

function middleOf({ clientWidth, clientHeight }: HTMLCanvasElement): Plot {
  return { x: clientWidth / 2, y: clientHeight / 2 };
}

/** Centres the view on plot coordinates. */
export function zezoFocus(x: number, y: number) {
  const canvas = cv();
  if (!canvas) return;
  const { x: left, y: top } = inWorld(x, y);
  middleOfMap = middleOf(canvas);
  ZEZO.cam = { x: middleOfMap.x - left * ZEZO.zoom, y: middleOfMap.y - top * ZEZO.zoom };
}

/** The plot coordinates in the middle of the view, or from before the map was hidden. */
export function middleOfView() {
  GR.r = grR();
  return plotUnder(middleOfMap.x, middleOfMap.y);
}

/** Keeps the middle of the view in place after the canvas was resized. */
export function keepMiddle(canvas: HTMLCanvasElement) {
  const { x, y } = middleOfMap;
  middleOfMap = middleOf(canvas);
  const { cam } = ZEZO;
  if (cam) ZEZO.cam = { x: cam.x + middleOfMap.x - x, y: cam.y + middleOfMap.y - y };
}

/** The position of plot coordinates on the canvas, after rotation. */
export function onCanvas(x: number, y: number): Plot | null {
  if (!ZEZO.cam) return null;
  const { x: left, y: top } = inWorld(x, y);
  return { x: ZEZO.cam.x + left * ZEZO.zoom, y: ZEZO.cam.y + top * ZEZO.zoom };
}

/** The position of plot coordinates in world pixels, after rotation. */
export function inWorld(x: number, y: number): Plot {
  GR.r = grR();
  const cell = rotatedCell({ x, y });
  const [left, top] = GT(((cell.x - cell.y) * TW) / 2, ((cell.x + cell.y) * TH) / 2);
  return { x: left, y: top };
}

/** Rotates a place in another world. The main city is rotated as a whole, by `GT`. */
export function rotatedCell(place: Plot) {
  return turnCell(place, mR);
}

function turnCell({ x, y }: Plot, rotate: typeof mR): Plot {
  const world = worldNow();
  if (!world?.number || !world.canTurn) return { x, y };
  const { edges } = world;
  const [left, top] = [edges.x + 0.5, edges.y + 0.5];
  const [u, v] = rotate(x - left, y - top, edges.across - 1, edges.down - 1, mRot());
  return { x: left + u, y: top + v };
}

/** Shows the player's own plots, or Downtown if there are none. */
export function zezoHome() {
  const canvas = cv();
  if (!canvas) return;
  returnToCity();
  const own = Object.values(ZEZO.map).filter((tile) => tile.x < ISLAND && v3Mine(tile));
  if (!own.length) return resetView(KORL_ZEZO);
  ZEZO.zoom = 1.25;
  const { x, y } = middle(largestGroup(own));
  zezoFocus(x, y);
}

/** Shows a world as on the first visit. */
export function resetView({ zoom, look }: WorldRecord) {
  const canvas = cv();
  if (!canvas) return;
  ZEZO.zoom = canvas.clientWidth < 600 ? zoom.narrow : zoom.wide;
  zezoFocus(look.x, look.y);
}

/** The largest group of plots near each other. The middle between distant plots would show only others' land. */
function largestGroup(plots: Plot[]) {
  const around = plots.map(({ x, y }) =>
    plots.filter((plot) => Math.hypot(plot.x - x, plot.y - y) <= IN_SIGHT),
  );
  return around.reduce((most, group) => (group.length > most.length ? group : most));
}

function middle(plots: Plot[]): Plot {
  const sum = plots.reduce((so, plot) => ({ x: so.x + plot.x, y: so.y + plot.y }), { x: 0, y: 0 });
  return { x: sum.x / plots.length, y: sum.y / plots.length };
}

/** Zooms around a point of the canvas. */
export function zoomAt(px: number, py: number, requested: number) {
  if (!ZEZO.cam) return;
  const zoom = Math.min(MAX_ZOOM, Math.max(MIN_ZOOM, requested));
  const change = zoom / ZEZO.zoom;
  ZEZO.cam = { x: px - (px - ZEZO.cam.x) * change, y: py - (py - ZEZO.cam.y) * change };
  ZEZO.zoom = zoom;
}

/** The plot coordinates at a point of the canvas, also between plots and outside of the city. */
export function plotUnder(px: number, py: number): Plot | null {
  if (!ZEZO.cam) return null;
  const [x, y] = GTi((px - ZEZO.cam.x) / ZEZO.zoom, (py - ZEZO.cam.y) / ZEZO.zoom);
  return turnCell({ x: y / TH + x / TW, y: y / TH - x / TW }, mRi);
}

/** The plot, or the cell of another world, whose ground is at a point of the canvas. */
export const toTile = slot((px: number, py: number): Plot | null => {
  const under = plotUnder(px, py);
  if (!under) return null;
  return worldNow()?.cellAt(Math.floor(under.x + 0.5), Math.floor(under.y + 0.5)) ?? null;
});

/** The plot that is visible at a point of the canvas. Its building may hide the ground of another one. */
export const plotAt = slot((px: number, py: number) => toTile(px, py));
