import { paintSquare } from '../pictures/painting-time.ts';
import { untilItChanges } from '../plots/signatures.ts';
import { ZEZO } from '../state.ts';

type Surface = CanvasRenderingContext2D;

/** A line of text over the map, in the same size at every zoom. */
export interface Sign {
  text: string;
  /** The player whom it names. Nobody is named twice in a view. */
  names?: string;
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
/** Lets the city shine through. */
const DARK = 'rgba(26,18,32,.62)';

/** Written once, as letters take longer to draw than any picture. */
const pictures = untilItChanges(() => new Map<string, HTMLCanvasElement>());

/** A frame may write new signs for so many milliseconds; the others follow with the next ones. */
const SLICE = 4;
let written = 0;

/** Writes all signs anew, as names have got other colours. */
export function rewriteSigns() {
  pictures().clear();
}

interface Place {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Where signs are in this frame, in device pixels. */
let taken: Place[] = [];
let named = new Set<string>();

/** Begins a frame without signs. */
export function clearSigns() {
  taken = [];
  named = new Set();
  written = 0;
}

/**
 * Puts a sign with the middle of its lower edge on (x, y), unless another one is there: the more important
 * come first. One that floats is `lift` CSS pixels above its place at the moment. Tells whether it found room.
 */
export function putSign(surface: Surface, sign: Sign, x: number, y: number, lift = 0) {
  if (sign.names && named.has(sign.names)) return false;
  const { a, d, e, f } = surface.getTransform();
  const sharpness = Math.round((100 * d) / ZEZO.zoom) / 100;
  const picture = pictureOf(sign, sharpness);
  if (!picture) return false;
  const left = Math.round(a * x + e - picture.width / 2);
  const top = Math.round(d * y + f - picture.height);
  const apart = APART * sharpness;
  const place = {
    left: left - apart,
    top,
    right: left + picture.width + apart,
    bottom: top + picture.height,
  };
  if (taken.some((other) => overlap(place, other))) return false;
  taken.push(place);
  if (sign.names) named.add(sign.names);
  surface.save();
  surface.resetTransform();
  surface.drawImage(picture, left, top - Math.round(lift * sharpness));
  surface.restore();
  return true;
}

/** Leaves no sign to the round thing that will be drawn over them, with its middle on (x, y). */
export function keepClear(surface: Surface, x: number, y: number, radius: number) {
  const { a, d, e, f } = surface.getTransform();
  const [left, top] = [a * (x - radius) + e, d * (y - radius) + f];
  taken.push({ left, top, right: a * (x + radius) + e, bottom: d * (y + radius) + f });
}

function overlap(one: Place, other: Place) {
  return one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;
}

function pictureOf(sign: Sign, sharpness: number) {
  const key = [sign.text, sign.font, sign.box, sign.dot, sharpness].join('|');
  const known = pictures().get(key);
  if (known || written > SLICE) return known;
  const began = performance.now();
  const picture = paintSquare(() => write(sign, sharpness));
  pictures().set(key, picture);
  written += performance.now() - began;
  return picture;
}

function write({ text, font, ink, box, dot, points }: Sign, sharpness: number) {
  const picture = document.createElement('canvas');
  const surface = picture.getContext('2d') as Surface;
  surface.font = font;
  const before = dot ? DOT : 0;
  const width = surface.measureText(text).width + 2 * MARGIN + before;
  const scale = SMALLER * sharpness;
  picture.width = Math.ceil(width * scale);
  picture.height = Math.ceil((points ? HEIGHT + TIP : HEIGHT) * scale);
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
    surface.strokeStyle = 'rgba(20,10,14,.5)';
    surface.lineWidth = 2.4;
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
