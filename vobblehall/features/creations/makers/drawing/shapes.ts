import { type Area, areaAround, clamp, maskLine, type Point, SIDE, type Tip } from './tips.ts';

/** Draws a shape between two opposite corners into the mask. Returns the changed area. */
export type Shape = (mask: Uint8Array, from: Point, to: Point, tip: Tip) => Area;

/** The number of straight lines that form an ellipse. */
const PIECES = 72;

export const box: Shape = (mask, from, to, tip) => {
  const corners = [from, { x: to.x, y: from.y }, to, { x: from.x, y: to.y }];
  return outline(mask, corners, tip);
};

export const ellipse: Shape = (mask, from, to, tip) => {
  const { middle, radii } = inscribed(from, to);
  const points = Array.from({ length: PIECES }, (_, piece) => {
    const angle = (2 * Math.PI * piece) / PIECES;
    return { x: middle.x + radii.x * Math.cos(angle), y: middle.y + radii.y * Math.sin(angle) };
  });
  return outline(mask, points, tip);
};

export const filledBox: Shape = (mask, from, to) => {
  const { middle, radii } = inscribed(from, to);
  const shared = (at: number, centre: number, radius: number) =>
    clamp(radius + 0.5 - Math.abs(at - centre), 0, 1);
  return inside(mask, [from, to], (x, y) => shared(x, middle.x, radii.x) * shared(y, middle.y, radii.y));
};

export const filledEllipse: Shape = (mask, from, to) => {
  const { middle, radii } = inscribed(from, to);
  const [width, height] = [Math.max(0.5, radii.x), Math.max(0.5, radii.y)];
  return inside(mask, [from, to], (x, y) => {
    const [across, down] = [(x - middle.x) / width, (y - middle.y) / height];
    const beyond = across * across + down * down - 1;
    // The distance to the edge, which is almost straight within a pixel.
    return clamp(0.5 - beyond / (2 * Math.hypot(across / width, down / height) || 1), 0, 1);
  });
};

function inscribed(from: Point, to: Point) {
  return {
    middle: { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 },
    radii: { x: Math.abs(to.x - from.x) / 2, y: Math.abs(to.y - from.y) / 2 },
  };
}

function outline(mask: Uint8Array, points: Point[], tip: Tip) {
  for (const [index, point] of points.entries()) maskLine(mask, point, points.at(index - 1) ?? point, tip);
  return areaAround(points, tip.reach);
}

function inside(mask: Uint8Array, corners: Point[], coverAt: (x: number, y: number) => number) {
  const area = areaAround(corners, 1);
  for (let row = area.top; row < area.bottom; row++)
    for (let column = area.left; column < area.right; column++)
      mask[SIDE * row + column] = 255 * coverAt(column + 0.5, row + 0.5);
  return area;
}
