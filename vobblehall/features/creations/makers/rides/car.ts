import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid } from '../showroom/solid.ts';
import { drawGlass } from './glass.ts';
import { painted } from './patterns.ts';
import { drawWheel } from './wheel.ts';

const AXLES = [-125, 125];
/** The left edge and the length of the cabin. */
const CABINS: Partial<Record<Ride['t'], Point>> = { pickup: [-170, 170], sports: [-90, 210] };

export function drawCar(sheet: Surface, ride: Omit<Ride, 'bg'>) {
  const isLow = ride.t === 'sports';
  const [body, cabin] = isLow ? [70, 60] : [90, 80];
  const top = -(body + 20);
  const [from, long] = CABINS[ride.t] ?? [-120, 250];
  if (isLow) drawSpoiler(sheet, ride.c2);
  drawCabin(sheet, ride, {
    from,
    to: from + long,
    low: top + 2,
    high: top + 2 - cabin,
    lean: isLow ? 34 : 0,
  });
  if (ride.t === 'pickup') drawBed(sheet, top);
  solid(sheet, boxShape([-180, -40], [360, 34], 10), '#1c1a21', { round: 6, gloss: 0.1 });
  const paint = painted(ride, [-200, top], [400, body]);
  const corners = ride.t === 'pickup' ? [34, 14, 20, 20] : [24, isLow ? 60 : 42, 20, 20];
  solid(sheet, boxShape([-200, top], [400, body], corners), paint, { round: 20, gloss: 0.55 });
  drawSeams(sheet, ride, top, from + long);
  sheet.save();
  // Pickups face left, as their cabin is at the front.
  if (ride.t === 'pickup') sheet.scale(-1, 1);
  drawLights(sheet, body);
  sheet.restore();
  solid(sheet, boxShape([-206, -38], [412, 16], 8), '#2a2930', { round: 5, gloss: 0.3 });
  for (const x of AXLES) {
    sheet.fillStyle = '#141218';
    sheet.save();
    sheet.clip(boxShape([-200, -100], [400, 84], 10));
    sheet.fill(ovalShape([x, -2], [42, 42]));
    sheet.restore();
    drawWheel(sheet, x);
  }
}

interface Cabin {
  from: number;
  to: number;
  low: number;
  high: number;
  /** How far the windscreen is tilted. */
  lean: number;
}

function drawCabin(sheet: Surface, { c1 }: Omit<Ride, 'bg'>, { from, to, low, high, lean }: Cabin) {
  const roof = softShape(
    16,
    [from - 6 - lean, low + 14],
    [from + 26, high],
    [to - 38 - lean, high],
    [to + 6 + lean, low + 14],
  );
  solid(sheet, roof, c1, { round: 12, gloss: 0.6 });
  const middle = (from + to - lean / 2) / 2;
  const [left, right] = [from + 16 - lean / 2, to - 18 + lean / 2];
  const panes: Point[][] = [
    [
      [left, low - 4],
      [from + 36, high + 10],
      [middle - 5, high + 10],
      [middle - 5, low - 4],
    ],
    [
      [middle + 5, low - 4],
      [middle + 5, high + 10],
      [to - 46 - lean, high + 10],
      [right, low - 4],
    ],
  ];
  for (const pane of panes) {
    const across = pane.map(([x]) => x);
    const [begin, end] = [Math.min(...across), Math.max(...across)];
    drawGlass(sheet, softShape(7, ...pane), [begin, high + 10], [end - begin, low - high - 14]);
  }
}

function drawSpoiler(sheet: Surface, colour: string) {
  solid(sheet, boxShape([-176, -112], [10, 30], 3), '#2a2930', { round: 4 });
  solid(sheet, softShape(5, [-206, -122], [-136, -114], [-140, -102], [-206, -108]), colour, {
    round: 6,
    gloss: 0.5,
  });
}

function drawBed(sheet: Surface, top: number) {
  for (const [x, wide, tall] of [
    [28, 62, 58],
    [104, 54, 40],
  ] as const)
    solid(sheet, boxShape([x, top - tall + 6], [wide, tall + 10], 5), '#b98246', { round: 8, gloss: 0.2 });
  solid(sheet, boxShape([10, top - 10], [188, 14], 5), '#34323b', { round: 5, gloss: 0.4 });
}

function drawSeams(sheet: Surface, { t }: Omit<Ride, 'bg'>, top: number, cabinEnd: number) {
  const door = t === 'pickup' ? [-150, -18] : [cabinEnd - 200, cabinEnd - 78];
  const [from = 0, to = 0] = door;
  sheet.strokeStyle = 'rgb(30 10 40 / 0.38)';
  sheet.lineWidth = 2.5;
  sheet.stroke(boxShape([from, top + 5], [to - from, -top - 48], [4, 4, 14, 14]));
  solid(sheet, boxShape([from + 10, top + 20], [26, 7], 3.5), '#eef1f5', { round: 3, gloss: 0.5 });
  solid(sheet, boxShape([to - 12, top - 8], [22, 15], 7), '#2a2930', { round: 5, gloss: 0.6 });
}

function drawLights(sheet: Surface, body: number) {
  solid(sheet, boxShape([172, -body], [27, 19], [9, 12, 6, 9]), '#fff3bf', { round: 5, gloss: 0.8 });
  solid(sheet, boxShape([-200, -body], [15, 20], 5), '#ff3b3b', { round: 5, gloss: 0.7 });
  const [x, y] = [196, -body + 10];
  const beam = sheet.createRadialGradient(x, y, 0, x, y, 46);
  beam.addColorStop(0, 'rgb(255 240 180 / 0.55)');
  beam.addColorStop(1, 'rgb(255 240 180 / 0)');
  sheet.fillStyle = beam;
  sheet.fillRect(x - 46, y - 46, 92, 92);
}
