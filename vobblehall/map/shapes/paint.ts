import { diamond } from './plot-shape.ts';

export type Surface = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];

/** Creates a canvas. It needs no transparency if it will be covered completely. */
export function newSurface(width: number, height: number, isCovered = false) {
  const canvas = document.createElement('canvas');
  return Object.assign(canvas, { width, height }).getContext('2d', { alpha: !isCovered }) as Surface;
}

export function bar(surface: Surface, colour: string, x: number, y: number, width: number, height: number) {
  surface.fillStyle = colour;
  surface.fillRect(x, y, width, height);
}

export function area(surface: Surface, colour: string | CanvasGradient, ...corners: Point[]) {
  surface.fillStyle = colour;
  surface.beginPath();
  for (const [x, y] of corners) surface.lineTo(x, y);
  surface.closePath();
  surface.fill();
}

export function spot(surface: Surface, colour: string, x: number, y: number, across: number, down = across) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.ellipse(x, y, across, down, 0, 0, 2 * Math.PI);
  surface.fill();
}

export function slab(surface: Surface, colour: string, x: number, y: number, f: number) {
  diamond(surface, x, y, f);
  surface.fillStyle = colour;
  surface.fill();
}

export function line(surface: Surface, colour: string, width: number, ...points: Point[]) {
  surface.strokeStyle = colour;
  surface.lineWidth = width;
  surface.beginPath();
  for (const [x, y] of points) surface.lineTo(x, y);
  surface.stroke();
}
