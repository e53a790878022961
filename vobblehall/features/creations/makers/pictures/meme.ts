import type { Surface } from '../../../../map/shapes/paint.ts';
import { fontOf } from '../../kit/lettering.ts';
import { type Letters, type Scene, SIDE } from './scene.ts';
import { linesOf } from './wrapping.ts';

/** Phones don't have Impact. Anton looks similar. */
const FACES: Record<Letters, (size: number) => string> = {
  impact: (size) => `900 ${size}px Impact, Anton, "Arial Black", sans-serif`,
  round: (size) => fontOf(`800 ${size}px`),
  serif: (size) => `700 ${size}px Georgia, serif`,
};
const MAX_LINE_WIDTH = SIDE - 40;
const [MAX_SIZE, MIN_SIZE, STEP] = [58, 28, 6];
const [TOP, BOTTOM] = [14, 490];

export function drawMeme(surface: Surface, { top, bottom, letters }: Scene) {
  write(surface, top, letters, (size, line) => TOP + size * (line + 1));
  write(surface, bottom, letters, (size, line, count) => BOTTOM - size * (count - 1 - line));
}

function write(
  surface: Surface,
  words: string,
  letters: Letters,
  baseOf: (size: number, line: number, count: number) => number,
) {
  const text = words.toUpperCase();
  const wrap = (size: number) => {
    surface.font = FACES[letters](size);
    return linesOf(text, MAX_LINE_WIDTH, (part) => surface.measureText(part).width);
  };
  let size = MAX_SIZE;
  let lines = wrap(size);
  while (lines.length > 2 && size > MIN_SIZE) {
    size -= STEP;
    lines = wrap(size);
  }
  surface.save();
  Object.assign(surface, { textAlign: 'center', lineJoin: 'round', strokeStyle: '#000', fillStyle: '#fff' });
  surface.lineWidth = Math.max(4, size / 7);
  for (const [index, line] of lines.entries()) {
    const base = baseOf(size, index, lines.length);
    surface.strokeText(line, SIDE / 2, base, MAX_LINE_WIDTH);
    surface.fillText(line, SIDE / 2, base, MAX_LINE_WIDTH);
  }
  surface.restore();
}
