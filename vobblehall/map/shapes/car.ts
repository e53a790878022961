import { litc, type Rgb, rgb } from '../light/colours.ts';
import { TH, TW } from '../plots/grid.ts';
import { area, type Point, type Surface, spot } from './paint.ts';

/** Half its size in plots, along the street and across, and its bottom and top in pixels. */
type CarBox = readonly [along: number, across: number, foot: number, top: number];

const BODY: CarBox = [0.17, 0.08, 1.5, 6];
const CABIN: CarBox = [0.09, 0.07, 6, 10];

/** Draws a car at (x, y). `isAlongX` is the direction of its street after rotation. */
export function drawCarShape(surface: Surface, x: number, y: number, colour: string, isAlongX: boolean) {
  const paint = rgb(colour);
  spot(surface, 'rgba(0,0,0,.22)', x, y + 1, 9, 4.5);
  drawPart(surface, x, y, BODY, paint, paint, isAlongX);
  drawPart(surface, x, y, CABIN, [96, 132, 160], paint, isAlongX);
}

function drawPart(
  surface: Surface,
  x: number,
  y: number,
  [along, across, foot, top]: CarBox,
  sides: Rgb,
  roof: Rgb,
  isAlongX: boolean,
) {
  const [dx, dy] = isAlongX ? [along, across] : [across, along];
  const corner = (right: number, down: number, height: number): Point => [
    x + ((right * dx - down * dy) * TW) / 2,
    y + ((right * dx + down * dy) * TH) / 2 - height,
  ];
  const wall = (light: number, [a, b]: Point, [c, d]: Point) =>
    area(
      surface,
      litc(sides, light),
      corner(a, b, foot),
      corner(c, d, foot),
      corner(c, d, top),
      corner(a, b, top),
    );
  wall(0.9, [-1, 1], [1, 1]);
  wall(0.68, [1, 1], [1, -1]);
  area(
    surface,
    litc(roof, 1.08),
    corner(-1, -1, top),
    corner(1, -1, top),
    corner(1, 1, top),
    corner(-1, 1, top),
  );
}
