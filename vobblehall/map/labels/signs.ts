import { betweenFrames } from '../pictures/between-frames.ts';
import { isHurried, paintChunk } from '../pictures/painting-time.ts';
import { untilItChanges } from '../plots/signatures.ts';
import type { Surface } from '../shapes/paint.ts';
import { type Plot, ZEZO } from '../state.ts';
import { isOnSheet } from '../view/screen.ts';
import { TOUCH } from '../view/touch.ts';
import { freeView, type Place } from './free-view.ts';

/** A line of text over the map, in the same size at every zoom. */
export interface Sign {
  text: string;
  /** The player or the place that it names: none twice in a view, and of the main city only the first few. */
  names?: string;
  /** It moves aside where the edge of the map would cut it off. Others are left out there. */
  stays?: true;
  /** With its size in CSS pixels. */
  font: string;
  /** The colour of the letters, or what makes it for letters that lie around `x`. */
  ink: string | ((surface: Surface, x: number, width: number) => string | CanvasGradient);
  /** The colour of the box around them; without one they have a dark edge. */
  box?: string;
  /** The colour of a dot before the text. */
  dot?: string;
  /** The box is dark with an edge of its colour, and a tip that points down to what it names. */
  points?: true;
  /** What a tap on it selects, or does. Signs that have neither let taps through. */
  plot?: Plot;
  open?(): void;
}

/** All signs are that much smaller than they say: the city is what there is to see. */
const SMALLER = 0.86;
/** Around the letters, in CSS pixels. */
const MARGIN = 5;
const HEIGHT = 17;
const TIP = 6;
const DOT = 11;
/** Between two signs. */
const APART = 6;
/** So many CSS pixels beside a sign, a finger still means it. */
const NEAR = TOUCH ? 5 : 0;
/** More names than that would cover the main city. */
const MOST_NAMES = 8;
/** Lets the city shine through. */
const DARK = 'rgba(26,18,32,.62)';

/** Written once, as letters take longer to draw than any picture. */
let pictures = new Map<string, HTMLCanvasElement>();
/** Those from before the city has changed are shown until they have been written anew. */
let former = new Map<string, HTMLCanvasElement>();
const city = untilItChanges(() => ({}));
let writtenFor: unknown;

/** Milliseconds for new signs in a frame that can't wait for them. */
const SLICE = 4;
let written = 0;
/** Those that the next frames will show. */
let missing: (() => void)[] = [];
/** How wide a letter seems to be until a sign is written, in CSS pixels. */
const LETTER = 6.5;
/** Device pixels beyond the screen from which on signs are written. */
const AHEAD = 200;

/** Writes all signs anew, as names have got other colours. */
export function rewriteSigns() {
  writtenFor = undefined;
}

/** Where signs are in this frame, in device pixels. */
let taken: (Place & { sign?: Sign })[] = [];
/** Where the world lies in it, and its device pixels for each CSS pixel. */
let frame = { x: 0, y: 0, sharpness: 1 };
let named = new Set<string>();

/** Begins a frame without signs. */
export function clearSigns() {
  taken = [];
  named = new Set();
  written = 0;
  if (!missing.length) former.clear();
  missing = [];
  if (writtenFor === city()) return;
  writtenFor = city();
  former = new Map([...former, ...pictures]);
  pictures = new Map();
}

/**
 * Puts a sign with the middle of its lower edge on (x, y), unless another one is there: the more important
 * come first. One that floats is `lift` CSS pixels above its place at the moment. Tells whether it found room.
 */
export function putSign(surface: Surface, sign: Sign, x: number, y: number, lift = 0) {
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
  if (beyond > (sign.stays ? 0 : AHEAD * sharpness)) return false;
  if (sign.names && named.size >= mostNames()) return false;
  const picture = pictureOf(sign, sharpness);
  // Whatever comes with the next frame keeps its place.
  const { width, height } = picture ?? sizeOf(sign, LETTER * sign.text.length, sharpness);
  const apart = APART * sharpness;
  const within = (start: number, from: number, end: number) =>
    sign.stays ? Math.round(Math.max(from + apart, Math.min(start, end - apart))) : start;
  const left = within(Math.round(middle - width / 2), edge.left, edge.right - width);
  const top = within(Math.round(foot - height), edge.top, edge.bottom - height);
  const isCut = left < edge.left || top < edge.top || left + width > edge.right || top + height > edge.bottom;
  if (free && isCut) return false;
  const place = { left: left - apart, top, right: left + width + apart, bottom: top + height };
  if (taken.some((other) => overlap(place, other))) return false;
  if (free?.covered.some((box) => overlap(place, scaled(box, sharpness)))) return false;
  taken.push(picture ? { ...place, sign } : place);
  frame = { x: e, y: f, sharpness };
  // Of those beside the screen, the next moves will show one after the other.
  if (sign.names && beyond <= 0) named.add(sign.names);
  if (!picture) return true;
  surface.save();
  surface.resetTransform();
  surface.drawImage(picture, left, top - Math.round(lift * sharpness));
  surface.restore();
  return true;
}

/** The sign that is seen at a point of the canvas, if it answers taps. */
export function signAt(px: number, py: number) {
  const { cam } = ZEZO;
  if (!cam) return;
  // The map may have moved since it was drawn, and a sheet lies elsewhere.
  const [x, y] = [(px - cam.x) * frame.sharpness + frame.x, (py - cam.y) * frame.sharpness + frame.y];
  const near = NEAR * frame.sharpness;
  // Their places reach into the gaps between them.
  const aside = near - APART * frame.sharpness;
  const isHit = ({ left, top, right, bottom }: Place) =>
    x >= left - aside && x < right + aside && y >= top - near && y < bottom + near;
  return taken.find((place) => (place.sign?.plot || place.sign?.open) && isHit(place))?.sign;
}

/** A sheet shows more than the screen does. */
function mostNames() {
  if (ZEZO.world) return Number.POSITIVE_INFINITY;
  return isOnSheet() ? 2 * MOST_NAMES : MOST_NAMES;
}

/** Leaves no sign to the round thing that will be drawn over them, with its middle on (x, y). */
export function keepClear(surface: Surface, x: number, y: number, radius: number) {
  const { a, d, e, f } = surface.getTransform();
  const [left, top] = [a * (x - radius) + e, d * (y - radius) + f];
  taken.push({ left, top, right: a * (x + radius) + e, bottom: d * (y + radius) + f });
}

function scaled({ left, top, right, bottom }: Place, by: number): Place {
  return { left: left * by, top: top * by, right: right * by, bottom: bottom * by };
}

function overlap(one: Place, other: Place) {
  return one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;
}

function pictureOf(sign: Sign, sharpness: number) {
  const key = [sign.text, sign.font, sign.box, sign.dot, sharpness].join('|');
  const known = pictures.get(key);
  if (known) return known;
  const add = () => paintChunk(() => pictures.set(key, write(sign, sharpness)));
  if ((isHurried() || isOnSheet()) && written < SLICE) {
    const began = performance.now();
    add();
    written += performance.now() - began;
  } else {
    missing.push(add);
    betweenFrames('signs', writeMissing);
  }
  return pictures.get(key) ?? former.get(key);
}

function writeMissing(until: number) {
  while (missing.length && performance.now() < until) missing.shift()?.();
  return !missing.length;
}

/** In device pixels, with letters so wide. */
function sizeOf({ dot, points }: Sign, letters: number, sharpness: number) {
  const scale = SMALLER * sharpness;
  const width = Math.ceil((letters + 2 * MARGIN + (dot ? DOT : 0)) * scale);
  return { width, height: Math.ceil((points ? HEIGHT + TIP : HEIGHT) * scale) };
}

function write(sign: Sign, sharpness: number) {
  const { text, font, ink, box, dot, points } = sign;
  const picture = document.createElement('canvas');
  const surface = picture.getContext('2d') as Surface;
  surface.font = font;
  const letters = surface.measureText(text).width;
  Object.assign(picture, sizeOf(sign, letters, sharpness));
  const before = dot ? DOT : 0;
  const width = letters + 2 * MARGIN + before;
  const scale = SMALLER * sharpness;
  surface.scale(scale, scale);
  surface.font = font;
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.lineJoin = 'round';
  const [x, y] = [(width + before) / 2, HEIGHT / 2 + 0.5];
  if (box && points) drawPointer(surface, box, width);
  else if (box) {
    surface.fillStyle = dot ? DARK : box;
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
  surface.fillStyle = typeof ink === 'string' ? ink : ink(surface, x, width);
  surface.fillText(text, x, y);
  return picture;
}

function drawPointer(surface: Surface, box: string, width: number) {
  const middle = width / 2;
  surface.fillStyle = box;
  surface.strokeStyle = box;
  surface.lineWidth = 1.2;
  surface.beginPath();
  surface.moveTo(middle - 5, HEIGHT - 1);
  surface.lineTo(middle, HEIGHT + TIP - 1);
  surface.lineTo(middle + 5, HEIGHT - 1);
  surface.fill();
  surface.fillStyle = DARK;
  surface.beginPath();
  surface.roundRect(1, 1, width - 2, HEIGHT - 2, HEIGHT / 2);
  surface.fill();
  surface.stroke();
}
