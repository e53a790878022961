import { METRICS, type Metric, type WeekReport } from '../../../../records/trading/trader.ts';
import { zezoT } from '../../../core/language/language.ts';
import { fmtDay, pts } from '../../../shared/format.ts';
import { shortenUrl, siteOf } from '../../../shared/sharing.ts';
import { moodLabel } from '../mood/mood.ts';
import { showCard } from './card-window.ts';
import * as picture from './picture.ts';

const { COLOURS, WIDTH, HEIGHT, write } = picture;
const metrics = Object.entries(METRICS) as [Metric, string][];
/** The number of improved figures that make a good week. */
const MIN_BEATEN = 4;

/** Compares with the same time last week. */
export function hasBeaten(report: WeekReport, metric: Metric) {
  return report[metric] >= report[`${metric}_prev`];
}

export function ernCard(report: WeekReport) {
  const beaten = metrics.filter(([metric]) => hasBeaten(report, metric)).length;
  const outcome = beaten >= MIN_BEATEN ? 'BEAT expectations 🐂🔺' : 'missed, so we buy the dip 🐂';
  const { games, trades, memes } = report;
  const figures = `${pts(games)} games · ${pts(trades)} trades · ${pts(memes)} new memes`;
  return showCard({
    title: 'Weekly earnings report',
    file: 'korl-earnings-report.png',
    post: `$KORL weekly earnings report: ${beaten} of ${metrics.length} metrics ${outcome}\n${figures}\n\n${siteOf()}/vobblehall/#boards`,
    draw: (pen) => drawReport(pen, report, beaten),
  });
}

function drawReport(pen: picture.Pen, report: WeekReport, beaten: number) {
  pen.fillStyle = COLOURS.ground;
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  picture.drawStripes(pen, 60, 0.08);
  pen.fillStyle = COLOURS.red;
  pen.fillRect(0, 0, WIDTH, 70);
  pen.textBaseline = 'middle';
  write(pen, '$KORL EARNINGS REPORT', 'display 800 30', '#fff', { x: 40, y: 37 });
  writeRight(pen, `Week of ${fmtDay(report.week_start)}`, 'body 700 22', '#fff', { x: 1160, y: 37 });

  for (const [index, [metric, name]] of metrics.entries()) {
    const place = { x: 40 + (index % 2) * 560, y: 120 + Math.floor(index / 2) * 112 };
    drawMetric(pen, place, { name, now: report[metric], expected: report[`${metric}_prev`] });
  }

  const mood = report.mood ?? 50;
  picture.drawBox(pen, { x: 600, y: 456, width: 520, height: 96, corner: 18 }, FILL);
  write(pen, 'COMMUNITY MOOD', 'body 700 20', COLOURS.muted, { x: 622, y: 486 });
  write(pen, `${mood} · ${moodLabel(mood)}`, 'display 800 34', COLOURS.light, { x: 622, y: 524 });

  drawStamp(pen, beaten >= MIN_BEATEN);
  const sum = `${beaten} of ${metrics.length} metrics beat last week · ${shortenUrl(siteOf())}`;
  write(pen, sum, 'body 700 22', '#fff', { x: 40, y: 639, most: 720 });
}

const FILL = 'rgb(255 255 255 / 0.05)';

interface Point {
  x: number;
  y: number;
}

function drawMetric(
  pen: picture.Pen,
  { x, y }: Point,
  { name, now, expected }: { name: string; now: number; expected: number },
) {
  const beaten = now >= expected;
  picture.drawBox(pen, { x, y, width: 520, height: 96, corner: 18 }, FILL);
  write(pen, zezoT(name).toUpperCase(), 'body 700 20', COLOURS.muted, { x: x + 22, y: y + 30 });
  write(pen, pts(now), 'display 800 38', '#fff', { x: x + 22, y: y + 68, most: 280 });
  const colour = beaten ? COLOURS.gain : COLOURS.loss;
  writeRight(pen, beaten ? '▲ BEAT' : '▼ MISS', 'display 800 20', colour, { x: x + 500, y: y + 34 });
  writeRight(pen, `expected ${pts(expected)}`, 'body 600 17', COLOURS.muted, { x: x + 500, y: y + 68 });
}

function writeRight(pen: picture.Pen, text: string, type: picture.Type, colour: string, place: Point) {
  pen.textAlign = 'right';
  write(pen, text, type, colour, place);
  pen.textAlign = 'left';
}

function drawStamp(pen: picture.Pen, isGood: boolean) {
  const colour = isGood ? COLOURS.gain : COLOURS.loss;
  pen.save();
  pen.translate(985, 595);
  pen.rotate(-0.1);
  pen.lineWidth = 6;
  pen.strokeStyle = colour;
  pen.strokeRect(-195, -38, 390, 76);
  pen.textAlign = 'center';
  write(pen, isGood ? 'BEAT EXPECTATIONS' : 'BUY THE DIP', 'display 800 26', colour, {
    x: 0,
    y: 2,
    most: 360,
  });
  pen.restore();
}
