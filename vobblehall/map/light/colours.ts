import { CUR } from './light.ts';

export type Rgb = readonly [red: number, green: number, blue: number];

/** A colour in the current light. `k` is the brightness of the surface. */
export function litc([red, green, blue]: Rgb, k: number, alpha = 1): string {
  const { day, night, dusk, gray } = CUR;
  const r = red * k * (0.28 + 0.72 * day) + dusk * 34 * k;
  const g = green * k * (0.3 + 0.7 * day) + dusk * 10 * k;
  const b = blue * k * (0.42 + 0.58 * day) + night * 22;
  const middle = (r + g + b) / 3;
  return `rgba(${channel(r, middle, gray)},${channel(g, middle, gray)},${channel(b, middle, gray)},${alpha})`;
}

/** Like `litc`, for a #rrggbb colour. */
export function shade(colour: string, k: number): string {
  return litc(rgb(colour), k);
}

const parsed = new Map<string, Rgb>();

export function rgb(colour: string): Rgb {
  const cached = parsed.get(colour);
  if (cached) return cached;
  const value = Number.parseInt(colour.slice(1), 16);
  const channels: Rgb = [value >> 16, (value >> 8) & 255, value & 255];
  parsed.set(colour, channels);
  return channels;
}

function channel(value: number, middle: number, gray: number): number {
  return Math.min(255, Math.max(0, Math.trunc(value + (middle - value) * gray)));
}

export function blend(from: Rgb, to: Rgb, share: number): Rgb {
  const between = (one: number, other: number) => one + (other - one) * share;
  return [between(from[0], to[0]), between(from[1], to[1]), between(from[2], to[2])];
}

export function css([red, green, blue]: Rgb, alpha: number) {
  return `rgba(${Math.round(red)},${Math.round(green)},${Math.round(blue)},${alpha.toFixed(2)})`;
}
