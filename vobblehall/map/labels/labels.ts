import { betweenFrames } from '../pictures/between-frames.ts';
import { isHurried, paintChunk } from '../pictures/painting-time.ts';
import { cachedPerCity } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { type Plot, ZEZO } from '../state.ts';
import { isOffScreen } from '../view/screen.ts';
import { TOUCH } from '../view/touch.ts';
import { freeView, type ScreenBounds } from './free-view.ts';

/** A label on the map, in the same size at every zoom. */
export interface Label {
  text: string;
  /** The player or place that it names. Each is only named once. */
  names?: string;
  /** Moves aside at the edge of the map. Other labels are left out there. */
  stays?: true;
  /** A CSS font, with its size in CSS pixels. */
  font: string;
  /** The colour of the text, or a function that creates it for text around `x`. */
  ink: string | ((surface: Surface, x: number, width: number) => string | CanvasGradient);
  /** The colour of the box. Without one, the text has a dark edge. */
  box?: string;
  dot?: string;
  /** The box has a white edge, and a tip that points down. */
  points?: true;
  /** What a tap on the label selects, or does. Labels without either let taps through. */
  plot?: Plot;
  open?(): void;
  /** With a dot, white text has a box in its full colour. All others have a dark one. */
  isFilled?: true;
}

/** Scales all labels down, to leave more of the city visible. */
const LABEL_SCALE = 0.86;
/** CSS pixels around the text. */
const MARGIN = 5;
const HEIGHT = 17;
const TIP_HEIGHT = 6;
const DOT_WIDTH = 11;
/** CSS pixels between two labels. */
const LABEL_GAP = 6;
/** CSS pixels around a label in which a finger still hits it. */
const TOUCH_MARGIN = TOUCH ? 5 : 0;
const DARK = 'rgba(26,18,32,.62)';

/** Cached, as drawing text takes longer than drawing any picture. */
let pictures = new Map<string, HTMLCanvasElement>();
/** Labels from before the city has changed. They are shown until their replacements are drawn. */
let previous = new Map<string, HTMLCanvasElement>();
const city = cachedPerCity(() => ({}));
let writtenFor: unknown;

/** Milliseconds in a frame for new labels that can't wait. */
const SLICE_MS = 4;
let written = 0;
/** Labels that the next frames will show. */
let missing: (() => void)[] = [];
/** The estimated width of a letter in CSS pixels, until a label is drawn. */
const LETTER_WIDTH = 6.5;
/** CSS pixels beyond the screen in which labels are prepared. */
const PRELOAD_MARGIN = 200;

/** Redraws all labels after names have changed their colours. */
export function redrawLabels() {
  writtenFor = undefined;
}

/** The areas of labels in this frame, in device pixels. */
let used: (ScreenBounds & { sign?: Label })[] = [];
/** The position of the world in this frame, and device pixels for each CSS pixel. */
let frame = { x: 0, y: 0, sharpness: 1 };
let named = new Set<string>();

export function clearLabels() {
  used = [];
  named = new Set();
  written = 0;
  if (!missing.length) previous.clear();
  missing = [];
  if (writtenFor === city()) return;
  writtenFor = city();
  previous = new Map([...previous, ...pictures]);
  pictures = new Map();
}

/**
 * Draws a label above (x, y), unless another one is there, so call this for important labels first. `lift` raises the
 * label by CSS pixels, but not its reserved area. Returns whether there was room.
 */
export function drawLabel(surface: Surface, sign: Label, x: number, y: number, lift = 0) {
  if (sign.names && named.has(sign.names)) return false;
  const { a, d, e, f } = surface.getTransform();
  const sharpness = Math.round((100 * d) / ZEZO.zoom) / 100;
  const [middle, foot] = [a * x + e, d * y + f];
  const { canvas } = surface;
  const free = freeView();
  const edge = free
    ? scaled(free.edge, sharpness)
    : { left: 0, top: 0, right: canvas.width, bottom: canvas.height };
  const beyond = Math.max(edge.left - middle, middle - canvas.width, edge.top - foot, foot - canvas.height);
  if (beyond > (sign.stays ? 0 : PRELOAD_MARGIN * sharpness)) return false;
  const isTaken = (place: ScreenBounds) => used.some((other) => overlap(place, other));
  // Checked first, as most names on a crowded map fail it.
  if (!sign.stays && isTaken({ left: middle, right: middle, top: foot - 1, bottom: foot - 1 })) return false;
  const picture = pictureOf(sign, sharpness);
  // Reserves space for a label that the next frame will show.
  const { width, height } = picture ?? sizeOf(sign, LETTER_WIDTH * sign.text.length, sharpness);
  const gap = LABEL_GAP * sharpness;
  const within = (start: number, from: number, end: number) =>
    sign.stays ? Math.round(Math.max(from + gap, Math.min(start, end - gap))) : start;
  const left = within(Math.round(middle - width / 2), edge.left, edge.right - width);
  const top = within(Math.round(foot - height), edge.top, edge.bottom - height);
  const isCut = left < edge.left || top < edge.top || left + width > edge.right || top + height > edge.bottom;
  if (free && isCut) return false;
  const place = { left: left - gap, top, right: left + width + gap, bottom: top + height };
  if (isTaken(place)) return false;
  if (free?.covered.some((box) => overlap(place, scaled(box, sharpness)))) return false;
  used.push(picture ? { ...place, sign } : place);
  frame = { x: e, y: f, sharpness };
  // A pan shows names beyond the screen one after the other, so those may also be on it.
  if (sign.names && beyond <= 0) named.add(sign.names);
  if (!picture) return true;
  surface.save();
  surface.resetTransform();
  surface.drawImage(picture, left, top - Math.round(lift * sharpness));
  surface.restore();
  return true;
}

/** The label at a point of the canvas, if it reacts to taps. */
export function labelAt(px: number, py: number) {
  const { cam } = ZEZO;
  if (!cam) return;
  // The map may have moved since, or have been drawn on another canvas.
  const [x, y] = [(px - cam.x) * frame.sharpness + frame.x, (py - cam.y) * frame.sharpness + frame.y];
  const near = TOUCH_MARGIN * frame.sharpness;
  // The reserved areas include the gaps between labels.
  const aside = near - LABEL_GAP * frame.sharpness;
  const isHit = ({ left, top, right, bottom }: ScreenBounds) =>
    x >= left - aside && x < right + aside && y >= top - near && y < bottom + near;
  return used.find((place) => (place.sign?.plot || place.sign?.open) && isHit(place))?.sign;
}

/** Reserves the area of something round that is drawn later, with its middle at (x, y). */
export function reserveCircle(surface: Surface, x: number, y: number, radius: number) {
  const { a, d, e, f } = surface.getTransform();
  const [left, top] = [a * (x - radius) + e, d * (y - radius) + f];
  used.push({ left, top, right: a * (x + radius) + e, bottom: d * (y + radius) + f });
}

function scaled({ left, top, right, bottom }: ScreenBounds, by: number): ScreenBounds {
  return { left: left * by, top: top * by, right: right * by, bottom: bottom * by };
}

function overlap(one: ScreenBounds, other: ScreenBounds) {
  return one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;
}

function pictureOf(sign: Label, sharpness: number) {
  const key = [sign.text, sign.font, sign.box, sign.dot, sign.isFilled, sharpness].join('|');
  const cached = pictures.get(key);
  if (cached) return cached;
  const add = () => paintChunk(() => pictures.set(key, write(sign, sharpness)));
  if ((isHurried() || isOffScreen()) && written < SLICE_MS) {
    const began = performance.now();
    add();
    written += performance.now() - began;
  } else {
    missing.push(add);
    betweenFrames('signs', writeMissing);
  }
  return pictures.get(key) ?? previous.get(key);
}

/** Writes at least one label, as slow devices would never have time for it. */
function writeMissing(until: number) {
  do missing.shift()?.();
  while (missing.length && performance.now() < until);
  return !missing.length;
}

/** In device pixels. `letters` is the width of the text. */
function sizeOf({ dot, points }: Label, letters: number, sharpness: number) {
  const scale = LABEL_SCALE * sharpness;
  const width = Math.ceil((letters + 2 * MARGIN + (dot ? DOT_WIDTH : 0)) * scale);
  return { width, height: Math.ceil((points ? HEIGHT + TIP_HEIGHT : HEIGHT) * scale) };
}

function write(sign: Label, sharpness: number) {
  const { text, font, ink, box, dot, points, isFilled } = sign;
  const picture = document.createElement('canvas');
  const surface = picture.getContext('2d') as Surface;
  surface.font = font;
  const letters = surface.measureText(text).width;
  Object.assign(picture, sizeOf(sign, letters, sharpness));
  const before = dot ? DOT_WIDTH : 0;
  const width = letters + 2 * MARGIN + before;
  const scale = LABEL_SCALE * sharpness;
  surface.scale(scale, scale);
  surface.font = font;
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.lineJoin = 'round';
  const [x, y] = [(width + before) / 2, HEIGHT / 2 + 0.5];
  const colour = typeof ink === 'string' ? ink : ink(surface, x, width);
  if (box && points) drawPointer(surface, box, width);
  else if (box) {
    surface.fillStyle = dot && !(isFilled && colour === '#fff') ? DARK : box;
    surface.beginPath();
    surface.roundRect(0, 0, width, HEIGHT, 6);
    surface.fill();
  } else {
    surface.strokeStyle = 'rgba(20,10,14,.72)';
    surface.lineWidth = 2.8;
    surface.strokeText(text, x, y);
  }
  if (dot) {
    surface.fillStyle = dot;
    surface.beginPath();
    surface.arc(MARGIN + 4, HEIGHT / 2, 3, 0, 7);
    surface.fill();
  }
  surface.fillStyle = colour;
  surface.fillText(text, x, y);
  return picture;
}

function drawPointer(surface: Surface, box: string, width: number) {
  const middle = width / 2;
  surface.fillStyle = box;
  surface.strokeStyle = 'rgba(255,255,255,.85)';
  surface.lineWidth = 1.5;
  surface.beginPath();
  surface.moveTo(middle - 5, HEIGHT - 1);
  surface.lineTo(middle, HEIGHT + TIP_HEIGHT - 1);
  surface.lineTo(middle + 5, HEIGHT - 1);
  surface.fill();
  surface.beginPath();
  surface.roundRect(1, 1, width - 2, HEIGHT - 2, HEIGHT / 2);
  surface.fill();
  surface.stroke();
}
