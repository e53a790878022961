/*
 * Paints a single shape in the picture's pixels. Levels become a dashed line across the plot with
 * a price label, and other tools a path through their points, with a head for arrows. Shapes store
 * positions instead of prices, so a level's label is calculated from the range at each painting.
 */
import { usd } from '../../../../shared/format.ts';
import { drP, PLOT, type Range } from './frame.ts';

export type Tool = 'line' | 'level' | 'arrow' | 'pen';
export type Point = [x: number, y: number];

/** A level has one point. Lines and arrows have two. */
export interface Shape {
  t: Tool;
  c: string;
  p: Point[];
}

type Pen = CanvasRenderingContext2D;

const HEAD = { length: 18, angle: 0.45 };

export function drawShape(pen: Pen, { t, c, p }: Shape, range: Range) {
  const [start] = p;
  const end = p.at(-1);
  // A shape without points has nothing to paint.
  if (!start || !end) return;
  pen.strokeStyle = pen.fillStyle = c;
  pen.lineWidth = 4;
  pen.lineCap = pen.lineJoin = 'round';
  if (t === 'level') return drawLevel(pen, start[1], range);
  pen.beginPath();
  for (const point of p) pen.lineTo(...point);
  pen.stroke();
  if (t === 'arrow') drawHead(pen, start, end);
}

function drawLevel(pen: Pen, y: number, range: Range) {
  pen.setLineDash([12, 8]);
  pen.beginPath();
  pen.moveTo(PLOT.left, y);
  pen.lineTo(PLOT.right, y);
  pen.stroke();
  // The dashes would otherwise stay on for the lines painted next.
  pen.setLineDash([]);
  const price = usd(drP(y, range));
  pen.font = '800 22px "DM Sans", sans-serif';
  pen.textAlign = 'left';
  // Measuring uses the current font, so the font has to be set first. The extra 16 pixels leave 8
  // on each side of the text.
  const wide = pen.measureText(price).width + 16;
  pen.fillRect(PLOT.right - wide, y - 32, wide, 30);
  pen.fillStyle = '#0f0306';
  pen.fillText(price, PLOT.right - wide + 8, y - 9);
}

function drawHead(pen: Pen, start: Point, end: Point) {
  const direction = Math.atan2(end[1] - start[1], end[0] - start[0]);
  pen.beginPath();
  pen.moveTo(...end);
  // Both corners lie 18 pixels from the tip, turned 0.45 radians to either side of the way back.
  // For an arrow that points right and ends at (100, 50), they are near (83.8, 57.8) and (83.8,
  // 42.2).
  for (const side of [-HEAD.angle, HEAD.angle])
    pen.lineTo(
      end[0] - HEAD.length * Math.cos(direction + side),
      end[1] - HEAD.length * Math.sin(direction + side),
    );
  pen.closePath();
  pen.fill();
  pen.stroke();
}
