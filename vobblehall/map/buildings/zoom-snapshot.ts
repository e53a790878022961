import { betweenFrames } from '../pictures/between-frames.ts';
import { type Drawing, runFor } from '../pictures/cached-picture.ts';
import { isShown, scratchSurface } from '../pictures/cached-sprites.ts';
import { isHurried, paintBudget } from '../pictures/painting-time.ts';
import type { Surface } from '../shapes/paint.ts';
import { GR } from '../view/projection.ts';
import { type View, viewOf } from '../view/view.ts';
import { isZooming } from '../view/zooming.ts';

/** The position of the world on a canvas. */
export interface Position {
  scale: number;
  e: number;
  f: number;
  turn: number;
}

/** A snapshot of the city without labels and sky. Frames show it scaled during a zoom. */
interface Snapshot extends Position {
  surface: Surface;
  /** False while buildings are translucent: then each frame draws the ground itself. */
  hasGround: boolean;
  paintedAt: number;
  drawnAt: number;
}

/** Draws this part of the world at a scale. */
type Paint = (onto: Surface, part: View, scale: number) => Drawing;

/** Enlarged beyond this, the next snapshot can't wait for idle time: each frame spends a few milliseconds on it. */
const TOO_BLURRED = 2;
const SLICE_MS = 3;
const MAX_AGE_MS = 100;
/** Enlarged beyond this, a snapshot looks blurred. */
const BLURRED = 1.15;
/** When zooming out, snapshots cover more than the screen. */
const ZOOM_OUT_FACTOR = 1.25;
/** With less of the screen covered, the player has gone elsewhere. */
const MIN_COVERAGE = 0.3;
const ZOOM_OVER_MS = 500;

let current: Snapshot | undefined;
let next: { snapshot: Snapshot; drawing: Drawing } | undefined;
let spare: Surface | undefined;
let lastScale = 0;
/** Whether this frame began with the snapshot. */
let isSnapshotDrawn = false;
let drawGround: (onto: Surface, part: View) => void = () => {};

/**
 * Starts a frame with the last snapshot, if that covers the whole screen during a zoom. Returns whether it does.
 * Otherwise the frame has to draw the ground, for which snapshots also use `draw`.
 */
export function startWithSnapshot(surface: Surface, draw: typeof drawGround) {
  drawGround = draw;
  const hasAll = isZooming() && isShown(surface) && hasSnapshot(surface) && current?.hasGround;
  isSnapshotDrawn = Boolean(hasAll && isCovered(surface, current as Snapshot));
  if (isSnapshotDrawn) drawSnapshot(surface, current as Snapshot);
  return isSnapshotDrawn;
}

/** Takes a snapshot before the zoom begins. */
export function takeSnapshot(
  surface: Surface,
  position: Position,
  view: View,
  paint: (onto: Surface) => void,
) {
  forget();
  const snapshot = emptySnapshot(surface, position);
  if (snapshot.hasGround) drawGround(snapshot.surface, view);
  paint(snapshot.surface);
  current = snapshot;
}

/** Whether a recent snapshot covers enough of the screen. */
export function hasSnapshot(surface: Surface) {
  if (current?.turn !== GR.r || performance.now() - current.drawnAt > ZOOM_OVER_MS) return false;
  const { width, height } = surface.canvas;
  const { canvas } = current.surface;
  return canvas.width === width && canvas.height === height && coverage(surface, current) > MIN_COVERAGE;
}

/**
 * Draws the last snapshot scaled, and paints the next one in the background. `beyond` draws the area outside of it.
 * Without `beyond`, the next snapshot is painted at once.
 */
export function drawFromSnapshot(
  surface: Surface,
  view: View,
  paint: Paint,
  beyond: (() => void) | undefined,
) {
  const { a: scale, e, f } = surface.getTransform();
  if (!hasSnapshot(surface) || (!beyond && !isCovered(surface, current as Snapshot))) forget();
  const isWider = scale < lastScale;
  const isStill = scale === lastScale;
  lastScale = scale;
  // After the zoom, the regular cache is painted instead.
  if (!isZooming() && current) next = undefined;
  else if (!next && (!current || isStale(surface, current, isStill)))
    next = begin(surface, view, { scale, e, f, turn: GR.r }, isWider ? ZOOM_OUT_FACTOR : 1, paint);
  if (next) {
    if (!current) paintNext(Number.POSITIVE_INFINITY);
    else if (scale > TOO_BLURRED * current.scale || isHurried())
      paintNext(performance.now() + paintBudget(SLICE_MS));
    else betweenFrames('the city while it is zoomed', paintNext);
  }
  if (!current || isSnapshotDrawn) return;
  if (beyond && !isCovered(surface, current)) drawAround(surface, current, beyond);
  drawSnapshot(surface, current);
}

/** Paints until the deadline, and returns whether the snapshot is complete. */
function paintNext(until: number) {
  if (!next) return true;
  if (!runFor(next.drawing, until - performance.now())) return false;
  spare = current?.surface;
  current = next.snapshot;
  next = undefined;
  return true;
}

function forget() {
  spare = next?.snapshot.surface ?? current?.surface ?? spare;
  current = next = undefined;
}

function isStale(surface: Surface, snapshot: Snapshot, isStill: boolean) {
  const { a: scale } = surface.getTransform();
  return (
    performance.now() - snapshot.paintedAt > MAX_AGE_MS ||
    scale > BLURRED * snapshot.scale ||
    (isStill && scale !== snapshot.scale) ||
    !isCovered(surface, snapshot)
  );
}

function begin(surface: Surface, view: View, { scale, e, f, turn }: Position, wider: number, paint: Paint) {
  const { width, height } = surface.canvas;
  const smaller = scale / wider;
  // Scales around the middle of the screen.
  const from = (origin: number, side: number) => Math.round((origin + ((wider - 1) * side) / 2) / wider);
  const position = { scale: smaller, e: from(e, width), f: from(f, height), turn };
  const snapshot = emptySnapshot(surface, position);
  const { sharpness } = view;
  const size = { width: view.width * wider, height: view.height * wider };
  const corner = { x: (position.e * wider) / sharpness, y: (position.f * wider) / sharpness };
  const part = viewOf({ canvas: surface.canvas, ...size }, corner, sharpness);
  return { snapshot, drawing: drawAll(snapshot, part, paint(snapshot.surface, part, smaller)) };
}

function* drawAll({ surface, hasGround }: Snapshot, part: View, paint: Drawing): Drawing {
  if (hasGround) drawGround(surface, part);
  yield;
  while (!paint.next().done) yield;
}

function emptySnapshot({ canvas: { width, height }, globalAlpha }: Surface, position: Position): Snapshot {
  const surface = spare ?? scratchSurface();
  spare = undefined;
  // Setting the size also clears the canvas.
  Object.assign(surface.canvas, { width, height });
  surface.setTransform(position.scale, 0, 0, position.scale, position.e, position.f);
  const now = performance.now();
  return { ...position, surface, hasGround: globalAlpha === 1, paintedAt: now, drawnAt: now };
}

/** The position of a snapshot on the screen, in device pixels. */
function placeOf(surface: Surface, snapshot: Snapshot) {
  const { a, e, f } = surface.getTransform();
  const larger = a / snapshot.scale;
  const { width, height } = snapshot.surface.canvas;
  return [e - snapshot.e * larger, f - snapshot.f * larger, width * larger, height * larger] as const;
}

/** The fraction of the screen that a snapshot covers. */
function coverage(surface: Surface, snapshot: Snapshot) {
  const [left, top, wide, tall] = placeOf(surface, snapshot);
  const { width, height } = surface.canvas;
  const across = Math.min(left + wide, width) - Math.max(left, 0);
  const down = Math.min(top + tall, height) - Math.max(top, 0);
  return (Math.max(0, across) * Math.max(0, down)) / (width * height);
}

function isCovered(surface: Surface, snapshot: Snapshot) {
  return coverage(surface, snapshot) > 0.999;
}

function drawAround(surface: Surface, snapshot: Snapshot, draw: () => void) {
  const place = placeOf(surface, snapshot);
  const { width, height } = surface.canvas;
  const transform = surface.getTransform();
  surface.save();
  surface.resetTransform();
  surface.beginPath();
  surface.rect(0, 0, width, height);
  surface.rect(...place);
  surface.clip('evenodd');
  surface.setTransform(transform);
  draw();
  surface.restore();
}

function drawSnapshot(surface: Surface, snapshot: Snapshot) {
  snapshot.drawnAt = performance.now();
  const place = placeOf(surface, snapshot);
  const { canvas } = snapshot.surface;
  surface.save();
  surface.resetTransform();
  if (surface.canvas.width === place[2]) surface.drawImage(canvas, place[0], place[1]);
  else surface.drawImage(canvas, ...place);
  surface.restore();
}
