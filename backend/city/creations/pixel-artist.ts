/** Draws what a few words describe. It stands in for an external image service. */
import { colours, counts, drawings } from '../../content/creations/pixel-artist.ts';
import type { Drawing, Rows } from '../../content/creations/pixels/drawing.ts';
import { plain, type Scene, scenes } from '../../content/creations/pixels/scenes.ts';

const SIDE = 32;
/** Rows of ground in front of a single thing. */
const GROUND = 3;

/** The position of one of these words or its plural; -1 without any. */
function placeOf(words: string[], text: string[]) {
  return text.findIndex((word) => words.includes(word) || words.includes(word.replace(/s$/, '')));
}

function painted({ body, rows }: Drawing, colour: string | undefined): Rows {
  if (!colour || colour === body) return rows;
  // Black lines on black are invisible, so black things get white lines.
  const swap = colour === '1' ? { [body]: '1', 1: '0', 0: '1' } : { [body]: colour };
  return rows.map((row) =>
    [...row].map((digit) => (swap as Record<string, string>)[digit] ?? digit).join(''),
  );
}

function countOf(text: string[], from: number, to: number) {
  return text.slice(from, to).reduce((count, word) => counts.get(word) ?? count, 1);
}

/** The last colour named before a thing, but after the previous one. */
function colourOf(text: string[], from: number, to: number) {
  const named = text.slice(from, to).reverse();
  for (const word of named) {
    const found = Object.entries(colours).find(([, words]) => words.includes(word));
    if (found) return found[0];
  }
  return undefined;
}

class Canvas {
  readonly pixels: string[];

  constructor(rows: string) {
    this.pixels = [...rows].flatMap((digit) => Array<string>(SIDE).fill(digit));
  }

  set(x: number, y: number, digit: string) {
    if (x >= 0 && x < SIDE && y >= 0 && y < SIDE) this.pixels[y * SIDE + x] = digit;
  }

  put(rows: Rows, left: number, top: number) {
    for (const [y, row] of rows.entries()) {
      for (const [x, digit] of [...row].entries()) if (digit !== '.') this.set(left + x, top + y, digit);
    }
  }
}

function backdrop({ rows, stars, things }: Scene) {
  const canvas = new Canvas(rows);
  for (let star = 0; stars && star < 26; star++) {
    canvas.set((star * 53 + ((star * star) % 7)) % SIDE, (star * 37 + 5) % 24, star % 3 ? '0' : 'e');
  }
  for (const [thing, x, y] of things) canvas.put(thing, x, y);
  return canvas;
}

/** Draws up to four things around another one, first at its sides, then behind it. */
function drawAround(canvas: Canvas, middle: Rows, things: Rows[]) {
  const top = SIDE - GROUND - middle.length;
  for (const [index, thing] of [...things.entries()].reverse()) {
    const [wide, isBehind] = [widthOf(thing), index > 1];
    const left = isBehind ? SIDE / 2 - wide : 0;
    const above = isBehind ? top - Math.round(0.4 * thing.length) : SIDE - GROUND - thing.length;
    canvas.put(thing, index % 2 ? SIDE - wide - left : left, above);
  }
  canvas.put(middle, Math.round((SIDE - widthOf(middle)) / 2), top);
}

function widthOf(rows: Rows) {
  return rows[0]?.length ?? 0;
}

/** Returns 1,024 palette digits, or undefined if it knows none of the words. Small things surround a large one. */
export function drawPixels(description: string) {
  const text = description.toLowerCase().split(/[^a-zà-ÿ\d]+/);
  const found = Object.values(drawings)
    .map((drawing) => ({ drawing, at: placeOf(drawing.words, text) }))
    .filter(({ at }) => at >= 0)
    .sort((one, other) => one.at - other.at)
    .slice(0, 2);
  const places = Object.values(scenes)
    .map((scene) => ({ scene, at: placeOf(scene.words, text) }))
    .filter(({ at }) => at >= 0)
    .sort((one, other) => other.at - one.at);
  if (!found.length && !places.length) return undefined;

  const things = found.map(({ drawing, at }, index) => {
    const from = index ? (found[0]?.at ?? 0) : 0;
    const colour = colourOf(text, from, at);
    return { rows: painted(drawing, colour), colour: colour ?? drawing.body, count: countOf(text, from, at) };
  });
  const free = plain.filter((digit) => things.every(({ colour }) => colour !== digit));
  const background = free[description.length % free.length] ?? 'd';
  const canvas = places[0] ? backdrop(places[0].scene) : new Canvas(background.repeat(SIDE));

  const [first, second] = things.map(({ rows }) => rows);
  const [large, small] = things.toSorted((one, other) => widthOf(other.rows) - widthOf(one.rows));
  if (large && small && widthOf(large.rows) + 2 * widthOf(small.rows) <= SIDE)
    drawAround(canvas, large.rows, Array(small.count).fill(small.rows));
  else {
    if (second) canvas.put(second, SIDE - widthOf(second), 1);
    if (first && second) canvas.put(first, 0, SIDE - 1 - first.length);
    else if (first) canvas.put(first, Math.round((SIDE - widthOf(first)) / 2), SIDE - GROUND - first.length);
  }
  return canvas.pixels.join('');
}
