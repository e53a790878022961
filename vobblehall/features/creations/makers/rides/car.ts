import type { Ride } from '../../../../../records/creations/rides.ts';
import type { Point, Surface } from '../../../../map/shapes/paint.ts';
import { boxShape, ovalShape, softShape, solid } from '../showroom/solid.ts';
import { drawGlass } from './glass.ts';
import { painted } from './patterns.ts';
import { drawWheel } from './wheel.ts';

const AXLES = [-125, 125];
/** The left edge and the length of the cabin. */
const CABINS: Partial<Record<Ride['t'], Point>> = { pickup: [-170, 170], sports: [-90, 210] };

export function drawCar(surface: Surface, ride: Omit<Ride, 'bg'>) {
  const isLow = ride.t === 'sports';
  const [body, cabin] = isLow ? [70, 60] : [90, 80];
  const top = -(body + 20);
  const [from, long] = CABINS[ride.t] ?? [-120, 250];
  if (isLow) drawSpoiler(surface, ride.c2);
  drawCabin(surface, ride, {
    from,
    to: from + long,
    low: top + 2,
    high: top + 2 - cabin,
    lean: isLow ? 34 : 0,
  });
  if (ride.t === 'pickup') drawBed(surface, top);
  solid(surface, boxShape([-180, -40], [360, 34], 10), '#1c1a21', { round: 6, gloss: 0.1 });
  const paint = painted(ride, [-200, top], [400, body]);
  const corners = ride.t === 'pickup' ? [34, 14, 20, 20] : [24, isLow ? 60 : 42, 20, 20];
  solid(surface, boxShape([-200, top], [400, body], corners), paint, { round: 20, gloss: 0.55 });
  drawSeams(surface, ride, top, from + long);
  surface.save();
  // Pickups face left, as their cabin is at the front.
  if (ride.t === 'pickup') surface.scale(-1, 1);
  drawLights(surface, body);
  surface.restore();
  solid(surface, boxShape([-206, -38], [412, 16], 8), '#2a2930', { round: 5, gloss: 0.3 });
  for (const x of AXLES) {
    surface.fillStyle = '#141218';
    surface.save();
    surface.clip(boxShape([-200, -100], [400, 84], 10));
    surface.fill(ovalShape([x, -2], [42, 42]));
    surface.restore();
    drawWheel(surface, x);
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

function drawCabin(surface: Surface, { c1 }: Omit<Ride, 'bg'>, { from, to, low, high, lean }: Cabin) {
  const roof = softShape(
    16,
    [from - 6 - lean, low + 14],
    [from + 26, high],
    [to - 38 - lean, high],
    [to + 6 + lean, low + 14],
  );
  solid(surface, roof, c1, { round: 12, gloss: 0.6 });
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
    drawGlass(surface, softShape(7, ...pane), [begin, high + 10], [end - begin, low - high - 14]);
  }
}

function drawSpoiler(surface: Surface, colour: string) {
  solid(surface, boxShape([-176, -112], [10, 30], 3), '#2a2930', { round: 4 });
  solid(surface, softShape(5, [-206, -122], [-136, -114], [-140, -102], [-206, -108]), colour, {
    round: 6,
    gloss: 0.5,
  });
}

function drawBed(surface: Surface, top: number) {
  for (const [x, wide, tall] of [
    [28, 62, 58],
    [104, 54, 40],
  ] as const)
    solid(surface, boxShape([x, top - tall + 6], [wide, tall + 10], 5), '#b98246', { round: 8, gloss: 0.2 });
  solid(surface, boxShape([10, top - 10], [188, 14], 5), '#34323b', { round: 5, gloss: 0.4 });
}

function drawSeams(surface: Surface, { t }: Omit<Ride, 'bg'>, top: number, cabinEnd: number) {
  const door = t === 'pickup' ? [-150, -18] : [cabinEnd - 200, cabinEnd - 78];
  const [from = 0, to = 0] = door;
  surface.strokeStyle = 'rgb(30 10 40 / 0.38)';
  surface.lineWidth = 2.5;
  surface.stroke(boxShape([from, top + 5], [to - from, -top - 48], [4, 4, 14, 14]));
  solid(surface, boxShape([from + 10, top + 20], [26, 7], 3.5), '#eef1f5', { round: 3, gloss: 0.5 });
  solid(surface, boxShape([to - 12, top - 8], [22, 15], 7), '#2a2930', { round: 5, gloss: 0.6 });
}

function drawLights(surface: Surface, body: number) {
  solid(surface, boxShape([172, -body], [27, 19], [9, 12, 6, 9]), '#fff3bf', { round: 5, gloss: 0.8 });
  solid(surface, boxShape([-200, -body], [15, 20], 5), '#ff3b3b', { round: 5, gloss: 0.7 });
  const [x, y] = [196, -body + 10];
  const beam = surface.createRadialGradient(x, y, 0, x, y, 46);
  beam.addColorStop(0, 'rgb(255 240 180 / 0.55)');
  beam.addColorStop(1, 'rgb(255 240 180 / 0)');
  surface.fillStyle = beam;
  surface.fillRect(x - 46, y - 46, 92, 92);
}
