import { vCR } from '../../../../../records/worlds/village/land.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { layOut } from '../places.ts';

/** From the roads to farms, mills and the doors of Meadow End. */
const TURNS = [
  '55,42 55.2,40 55,38',
  '55,38 53.6,37 52.5,35.7',
  '55,38 56.6,37 57.6,35.7',
  '55,38 53.4,38.6 49.7,38.6',
  '54,38.3 53,38.8 52.5,39.6',
  '55.1,40.4 56.2,40.2 57.6,40.6',
  '50,19.8 50,17 51.4,14.6 53.4,13',
  '50.6,15.8 52,14.6 54,14.4 56.6,15.5',
  '52.4,13.8 54.4,13.4 56.7,11.6',
  '27.6,10 28.6,7.6 28.2,4.7',
  '21.4,18.6 20,17 18.3,16.6',
  '2,28.6 4.8,28.4',
  '14.6,49.6 14.3,53 13.9,56.4 12.4,57.5',
  '25.2,50.8 24.4,54 24.7,56.8 26.6,57.5',
  '29.4,50 29.2,44 30.2,38.5',
];

export const footpaths = TURNS.map((corners) =>
  vCR(
    corners.split(' ').map((cell) => cell.split(',').map(Number) as [u: number, v: number]),
    6,
  ),
);

const PATH_STROKES = [
  [0.5, 'rgba(110,128,50,.3)'],
  [0.36, '#c9ac70'],
  [0.26, '#e0cb98'],
] as const;

export function drawFootpaths(surface: Surface) {
  surface.lineJoin = surface.lineCap = 'round';
  for (const [width, colour] of PATH_STROKES) {
    surface.lineWidth = width;
    surface.strokeStyle = colour;
    for (const path of footpaths) {
      layOut(surface, path);
      surface.stroke();
    }
  }
}
