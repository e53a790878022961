import { slot } from '../../core/slot.ts';
import { PB } from '../frame/drag-canvas.ts';
import { WORLDS } from '../frame/layers.ts';
import { type Plot, ZEZO } from '../state.ts';
import { cv, plotAt, zoomAt } from '../view/camera.ts';
import { glide, settle, stopGlide } from './glide.ts';
import { openedAt } from './picking.ts';
import { mapTap } from './tap.ts';

/** The distance in CSS pixels from which a press isn't a tap. */
const MIN_DRAG_DISTANCE = 6;
/** The speed in CSS pixels per millisecond from which the map slides on after the finger has lifted. */
const MIN_FLING_SPEED = 0.35;
/** Milliseconds. A finger that has rested longer doesn't fling the map. */
const MAX_REST_MS = 70;
const WHEEL_STEP = 1.12;

const fingers = new Map<number, Plot>();

/** A gesture that doesn't move the map, at points of the canvas. */
export interface Stroke {
  to(px: number, py: number): void;
  end(): void;
  /** A second finger has started to move the map, so this gesture has no effect. */
  cancel(): void;
}

/** Returns a gesture if the player may draw or carry something from here. Without a movement, it is still a tap. */
export const strokeFrom = slot((_px: number, _py: number): Stroke | undefined => undefined);

/** The single finger that moves or taps the map, or draws on it. A second one ends this. */
let drag: { from: Plot; distance: number; speed: Plot; at: number; stroke: Stroke | undefined } | undefined;

let bound: HTMLElement | null = null;

/** Runs when the pointer moves over the map, pressed or not. */
export const pointerMoved = slot((_px: number, _py: number) => {});

export function zezoInput() {
  const canvas = cv();
  if (!canvas || canvas === bound) return;
  bound = canvas;
  canvas.addEventListener('pointerdown', press);
  canvas.addEventListener('pointermove', move);
  canvas.addEventListener('pointerup', lift);
  canvas.addEventListener('pointercancel', (event) => {
    drag?.stroke?.cancel();
    release(event);
  });
  canvas.addEventListener('pointerleave', () => {
    ZEZO.hover = null;
  });
  canvas.addEventListener('wheel', turnWheel, { passive: false });
}

function press(event: PointerEvent) {
  if (event.button) return;
  bound?.setPointerCapture(event.pointerId);
  const from = place(event);
  fingers.set(event.pointerId, from);
  // A press that stops a sliding map isn't a tap.
  const distance = stopGlide() ? MIN_DRAG_DISTANCE : 0;
  drag?.stroke?.cancel();
  if (fingers.size > 1) drag = undefined;
  else {
    const stroke = strokeFrom(from.x, from.y);
    drag = { from, distance, speed: { x: 0, y: 0 }, at: event.timeStamp, stroke };
  }
}

function move(event: PointerEvent) {
  const point = place(event);
  pointerMoved(point.x, point.y);
  const last = fingers.get(event.pointerId);
  const before = grip();
  if (last) fingers.set(event.pointerId, point);
  if (last && before) pinch(before, grip() ?? before);
  else if (last && drag) pull(drag, last, point, event.timeStamp);
  else look(point);
}

function look({ x, y }: Plot) {
  const isName = Boolean(openedAt(x, y));
  ZEZO.hover = isName ? null : plotAt(x, y);
  setCursor(isName || ZEZO.hover ? 'pointer' : 'default');
}

function pull(by: NonNullable<typeof drag>, last: Plot, point: Plot, now: number) {
  by.distance = Math.max(by.distance, Math.abs(point.x - by.from.x) + Math.abs(point.y - by.from.y));
  if (by.stroke) {
    if (by.distance >= MIN_DRAG_DISTANCE) by.stroke.to(point.x, point.y);
    return;
  }
  moveMap(last, point);
  setCursor('grabbing');
  if (by.distance >= MIN_DRAG_DISTANCE) PB.act = true;
  const elapsed = now - by.at;
  by.at = now;
  if (elapsed <= 0 || elapsed > 80) return;
  by.speed = {
    x: 0.55 * by.speed.x + (0.45 * (point.x - last.x)) / elapsed,
    y: 0.55 * by.speed.y + (0.45 * (point.y - last.y)) / elapsed,
  };
}

interface Grip extends Plot {
  distance: number;
}

function grip(): Grip | undefined {
  const [one, other] = fingers.values();
  if (!one || !other || fingers.size > 2) return;
  const distance = Math.max(1, Math.hypot(one.x - other.x, one.y - other.y));
  return { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2, distance };
}

function pinch(last: Grip, now: Grip) {
  PB.act = true;
  moveMap(last, now);
  zoomAt(now.x, now.y, (ZEZO.zoom * now.distance) / last.distance);
}

function moveMap(from: Plot, to: Plot) {
  if (ZEZO.cam) ZEZO.cam = { x: ZEZO.cam.x + to.x - from.x, y: ZEZO.cam.y + to.y - from.y };
}

function lift(event: PointerEvent) {
  const point = fingers.get(event.pointerId);
  const ended = drag;
  if (!point) return;
  if (ended?.stroke && ended.distance >= MIN_DRAG_DISTANCE) ended.stroke.end();
  else if (ended && ended.distance >= MIN_DRAG_DISTANCE && isFling(ended, event.timeStamp)) {
    forget(event);
    glide(ended.speed, rest);
    return;
  }
  release(event);
  if (ended && ended.distance < MIN_DRAG_DISTANCE) mapTap(point.x, point.y);
}

function isFling({ speed, at }: NonNullable<typeof drag>, now: number) {
  const isStill =
    WORLDS.get(ZEZO.world)?.neverGlides || matchMedia('(prefers-reduced-motion: reduce)').matches;
  return now - at <= MAX_REST_MS && Math.hypot(speed.x, speed.y) >= MIN_FLING_SPEED && !isStill;
}

function release(event: PointerEvent) {
  forget(event);
  if (!fingers.size) settle(rest);
}

function forget(event: PointerEvent) {
  fingers.delete(event.pointerId);
  drag = undefined;
  setCursor('');
}

function rest() {
  PB.act = false;
}

function turnWheel(event: WheelEvent) {
  event.preventDefault();
  // Trackpads send many small steps where a wheel sends one, and even smaller ones for a pinch.
  const notch = event.ctrlKey ? 10 : 50;
  const steps = event.deltaMode ? Math.sign(event.deltaY) : event.deltaY / notch;
  const { x, y } = place(event);
  zoomAt(x, y, ZEZO.zoom * WHEEL_STEP ** -Math.max(-1, Math.min(1, steps)));
}

function setCursor(cursor: string) {
  if (bound) bound.style.cursor = cursor;
}

function place({ offsetX, offsetY }: MouseEvent): Plot {
  return { x: offsetX, y: offsetY };
}
