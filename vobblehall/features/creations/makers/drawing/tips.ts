/**
 * How much a stroke covers each pixel, from 0 to 255. A pixel keeps its maximum, so translucent strokes look even where
 * they cross themselves.
 */

export const SIDE = 512;

export interface Point {
  x: number;
  y: number;
}

/** In pixels. `right` and `bottom` are exclusive. */
export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export interface Tip {
  /** The radius of its mark, in pixels. */
  reach: number;
  /** How much it covers, for each eighth of a pixel from its middle. */
  cover: Uint8Array;
}

const STEPS = 8;
/** The soft edge of a brush, as a fraction of its width. */
const SOFT_EDGE = 0.9;

export function tipOf(size: number, isSoft: boolean): Tip {
  const radius = size / 2;
  const edge = SOFT_EDGE * size;
  const reach = isSoft ? radius + edge : radius + 0.5;
  const coverAt = (distance: number) => {
    if (!isSoft) return radius + 0.5 - distance;
    return distance <= radius ? 1 : (1 - ((distance - radius) / edge) ** 2) ** 2;
  };
  const cover = Uint8Array.from({ length: Math.ceil(reach * STEPS) + 1 }, (_, step) => {
    const distance = step / STEPS;
    return distance >= reach ? 0 : Math.round(255 * Math.min(1, coverAt(distance)));
  });
  return { reach, cover };
}

/** Draws a straight line into the mask. Returns the changed area. */
export function maskLine(mask: Uint8Array, from: Point, to: Point, { reach, cover }: Tip): Area {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const perLength = 1 / (dx * dx + dy * dy || 1);
  const area = areaAround([from, to], reach);
  for (let row = area.top; row < area.bottom; row++) {
    const y = row + 0.5 - from.y;
    // Only the part of the line near this row, as quick fingers draw long lines.
    const near = dy ? [(y - reach) / dy, (y + reach) / dy].map((part) => dx * clamp(part, 0, 1)) : [0, dx];
    const first = Math.max(area.left, Math.floor(from.x + Math.min(...near) - reach));
    const end = Math.min(area.right, Math.ceil(from.x + Math.max(...near) + reach));
    for (let column = first; column < end; column++) {
      const x = column + 0.5 - from.x;
      const along = clamp((x * dx + y * dy) * perLength, 0, 1);
      const [aside, above] = [x - along * dx, y - along * dy];
      const covered = cover[Math.round(STEPS * Math.sqrt(aside * aside + above * above))] ?? 0;
      const pixel = SIDE * row + column;
      if (covered > (mask[pixel] ?? 0)) mask[pixel] = covered;
    }
  }
  return area;
}

/** Returns the area around some points, limited to the paper. */
export function areaAround(points: Point[], reach: number): Area {
  const xs = points.map(({ x }) => x);
  const ys = points.map(({ y }) => y);
  const onPaper = (value: number) => clamp(value, 0, SIDE);
  return {
    left: onPaper(Math.floor(Math.min(...xs) - reach)),
    top: onPaper(Math.floor(Math.min(...ys) - reach)),
    right: onPaper(Math.ceil(Math.max(...xs) + reach)),
    bottom: onPaper(Math.ceil(Math.max(...ys) + reach)),
  };
}

export function clamp(value: number, least: number, most: number) {
  return Math.min(most, Math.max(least, value));
}
