/*
 * Paints a drawing onto a canvas: background, grid, past prices, title and the player's shapes.
 * `drRender` repaints the whole picture from the `Drawing` it gets, so any change to shapes,
 * prices or range needs just another call. Later steps cover earlier ones, which puts the shapes
 * on top and the unfinished one last.
 */
import { DAY } from '../../../../../records/time.ts';
import { DRAWING } from '../../../../../records/trading/calls.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { lab } from '../../../../core/page/prices.ts';
import { handle } from '../../../../core/player.ts';
import { counted, usd } from '../../../../shared/format.ts';
import { shortenUrl, siteOf } from '../../../../shared/sharing.ts';
import { drP, drY, PLOT, type Range } from './frame.ts';
import { drawShape, type Shape } from './shapes.ts';

export interface Drawing extends Range {
  sym: string;
  /** The current price. */
  cur: number | undefined;
  /** Oldest first. */
  data: readonly { at: string; price: number }[];
  shapes: readonly Shape[];
  /** The shape that the player is drawing. */
  tmp: Shape | undefined;
}

type Pen = CanvasRenderingContext2D;

const { width, height } = DRAWING;
const SOFT = '#d9a9a8';
const LINES = 6;

export function drRender(pen: Pen, drawing: Drawing) {
  pen.fillStyle = '#0f0306';
  // Covers the previous picture, which would otherwise show through.
  pen.fillRect(0, 0, width, height);
  drawGrid(pen, drawing);
  // A line needs two prices. With a single one, `drawPrices` would divide by zero when it spaces
  // them.
  if (drawing.data.length > 1) drawPrices(pen, drawing);
  else drawNone(pen);
  drawTitle(pen, drawing);
  for (const shape of drawing.shapes) drawShape(pen, shape, drawing);
  if (drawing.tmp) drawShape(pen, drawing.tmp, drawing);
}

function font(pen: Pen, weight: number, size: number, align: CanvasTextAlign = 'left') {
  pen.font = `${weight} ${size}px "DM Sans", sans-serif`;
  pen.textAlign = align;
}

function drawGrid(pen: Pen, range: Range) {
  font(pen, 600, 19);
  pen.lineWidth = 1;
  for (let index = 0; index < LINES; index++) {
    // Six lines have five gaps between them, so dividing by `LINES - 1` puts the first at the top
    // edge and the last at the bottom edge.
    const y = PLOT.top + ((PLOT.bottom - PLOT.top) * index) / (LINES - 1);
    pen.strokeStyle = 'rgb(232 65 66 / 0.15)';
    pen.beginPath();
    pen.moveTo(PLOT.left, y);
    pen.lineTo(PLOT.right, y);
    pen.stroke();
    pen.fillStyle = SOFT;
    // The label is calculated back from the line's height, so it fits any range. The baseline is a
    // little lower than the line, which centres the text on it.
    pen.fillText(usd(drP(y, range)).replace('$', ''), 8, y + 6);
  }
}

function drawPrices(pen: Pen, drawing: Drawing) {
  const { data } = drawing;
  // Used twice, because the filled area has to run down to the bottom edge, while the stroke may
  // follow just the prices.
  const trace = () => {
    pen.beginPath();
    // Prices are spaced evenly by their index, not by their time: the second of five is a quarter
    // of the way across. On a new path, the first `lineTo` only sets the starting point.
    for (const [index, { price }] of data.entries())
      pen.lineTo(PLOT.left + ((PLOT.right - PLOT.left) * index) / (data.length - 1), drY(price, drawing));
  };
  const fade = pen.createLinearGradient(0, PLOT.top, 0, PLOT.bottom);
  fade.addColorStop(0, 'rgb(232 65 66 / 0.3)');
  fade.addColorStop(1, 'rgb(232 65 66 / 0)');
  trace();
  pen.lineTo(PLOT.right, PLOT.bottom);
  pen.lineTo(PLOT.left, PLOT.bottom);
  pen.fillStyle = fade;
  pen.fill();
  trace();
  pen.strokeStyle = '#e84142';
  pen.lineWidth = 3;
  pen.lineJoin = 'round';
  pen.stroke();
}

function drawNone(pen: Pen) {
  font(pen, 500, 22, 'center');
  pen.fillStyle = '#9c6d6c';
  pen.fillText(zezoT('Not enough price history yet. Draw your levels on the grid.'), width / 2, height / 2);
}

function drawTitle(pen: Pen, { sym, cur, data }: Drawing) {
  font(pen, 800, 28);
  pen.fillStyle = '#fff';
  pen.fillText(cur ? `${lab(sym)}  ${usd(cur)}` : lab(sym), 20, 40);
  const [first, last] = [data[0], data.at(-1)];
  // Stays undefined when there are no prices, and then no period is shown.
  const days = first && last && (Date.parse(last.at) - Date.parse(first.at)) / DAY;
  // Rounds to whole days but never below one: a span of 6.6 days counts as 7, and one of three
  // hours as 1.
  const period =
    days !== undefined && data.length > 1 && zezoT(`last ${counted(Math.max(1, Math.round(days)), 'day')}`);
  font(pen, 700, 18, 'right');
  pen.fillStyle = SOFT;
  // A missing period or handle is filtered out before joining, so it leaves no stray dot.
  pen.fillText([period, handle(), shortenUrl(siteOf())].filter(Boolean).join(' · '), PLOT.right, 38);
}
