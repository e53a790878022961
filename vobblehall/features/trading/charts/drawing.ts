import type { Point, Scale } from './scale.ts';

const SVG = 'http://www.w3.org/2000/svg';
/** The size of the view box. The chart is stretched to its container. */
const SIZE = 1000;

export interface Line {
  points: readonly Point[];
  /** The class for its colour. */
  classes: string;
}

let fades = 0;

/** Draws lines above a grid. The first line is on top and filled. */
export function drawingOf(lines: readonly Line[], across: Record<string, number[]>, scale: Scale) {
  const drawing = document.createElementNS(SVG, 'svg');
  drawing.setAttribute('viewBox', `0 0 ${SIZE} ${SIZE}`);
  drawing.setAttribute('preserveAspectRatio', 'none');
  const add = (classes: string, course: string) => {
    const path = document.createElementNS(SVG, 'path');
    path.setAttribute('class', classes);
    path.setAttribute('d', course);
    drawing.append(path);
    return path;
  };
  const on = (part: number) => (SIZE * part).toFixed(1);
  for (const [classes, values] of Object.entries(across))
    add(classes, values.map((value) => `M0 ${on(scale.down(value))}H${SIZE}`).join(''));
  for (const { points, classes } of lines.toReversed()) {
    if (!points.length) continue;
    const course = points
      .map((point) => `${on(scale.right(point))} ${on(scale.down(point.value))}`)
      .join('L');
    if (points === lines[0]?.points) {
      const fade = fadingOut(classes);
      drawing.append(fade);
      add(classes, `M0 ${SIZE}L${course}L${SIZE} ${SIZE}Z`).style.fill = `url(#${fade.id})`;
    }
    add(`lcline ${classes}`, `M${course}`);
  }
  return drawing;
}

/** A gradient from the line's colour to transparent. */
function fadingOut(classes: string) {
  const fade = document.createElementNS(SVG, 'linearGradient');
  fade.id = `lcfade${++fades}`;
  fade.setAttribute('class', classes);
  fade.setAttribute('x2', '0');
  fade.setAttribute('y2', '1');
  for (const place of ['0', '1']) {
    const stop = document.createElementNS(SVG, 'stop');
    stop.setAttribute('offset', place);
    fade.append(stop);
  }
  return fade;
}
