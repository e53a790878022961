import { litc } from '../../../map/light/colours.ts';
import { CUR } from '../../../map/light/light.ts';
import { area, bar, type Point } from '../../../map/shapes/paint.ts';
import { scatter } from './chance.ts';

type Surface = CanvasRenderingContext2D;

const STEP = 160;
/** From back to front: how high the peaks are, and their colour. */
const RIDGES = [
  [260, '#7d8a9c'],
  [200, '#93a1b3'],
  [300, '#6f7d90'],
] as const;
const NIGHT = '#1e243c';
const isNight = () => CUR.night > 0.3;

/** Three snowy ridges behind a map, whose farthest corner is at `foot`. */
export function drawMountains(surface: Surface, foot: number, left: number, right: number) {
  for (const [ridge, [factor, summit]] of RIDGES.entries()) {
    const base = foot - 10 + 40 * ridge;
    const peaks = peaksOf(ridge, factor, left, right, base);
    const line = peaks.flatMap(({ x, y, height }): Point[] => [
      [x, y],
      [x + STEP / 2, base - 0.35 * height],
    ]);
    const slope = fading(surface, isNight() ? NIGHT : summit, 'ff', base, base + 200);
    area(surface, slope, [left - 400, base + 200], ...line, [right + 400, base + 200]);
    // The sides that lie away from the sun.
    const [dark, alpha] = isNight() ? ['#080a1a', '40'] : ['#122228', '29'];
    const shade = fading(surface, dark as string, alpha as string, base - 40, base + 60);
    const cap = isNight() ? 'rgba(200,210,235,.55)' : 'rgba(255,255,255,.92)';
    for (const { x, y, height } of peaks) {
      const foot: Point = [x + 0.1 * height, base + 60];
      area(surface, shade, [x, y], [x + STEP / 2, base - 0.35 * height], [x + STEP / 2, base + 60], foot);
      const edge = (aside: number, down: number): Point => [x + aside * height, base - down * height];
      area(surface, cap, [x, y], edge(0.22, 0.72), edge(0, 0.78), edge(-0.24, 0.7));
    }
  }
}

/** From back to front: how high the hills rise, how wide they are, and their colour. */
const HILLS = [
  [240, 560, [158, 212, 128]],
  [180, 430, [140, 204, 98]],
  [120, 330, [126, 194, 76]],
] as const;

/** Green hills behind a map, whose farthest corner is at `foot`; the woods of the land grow on them. */
export function drawHills(surface: Surface, foot: number, left: number, right: number) {
  if (CUR.w === 'snow') return;
  for (const [ridge, [height, width, colour]] of HILLS.entries()) {
    const base = foot - 90 + 50 * ridge;
    const line: Point[] = [];
    for (let x = Math.floor((left - 40) / 20) * 20; x <= right + 40; x += 20) {
      const rise = 0.6 + 0.26 * Math.sin(x / width + 2 * ridge) + 0.14 * Math.sin((2.7 * x) / width + ridge);
      line.push([x, base - height * rise]);
    }
    const slope = surface.createLinearGradient(0, base - height, 0, base + 60);
    slope.addColorStop(0, litc(colour, 1));
    slope.addColorStop(0.5, litc(colour, 0.94, 0.6));
    slope.addColorStop(1, litc(colour, 0.9, 0));
    area(surface, slope, [left - 40, base + 60], ...line, [right + 40, base + 60]);
  }
}

/** A colour that runs out into the land at the foot of the mountains. */
function fading(surface: Surface, colour: string, alpha: string, from: number, to: number) {
  const gradient = surface.createLinearGradient(0, from, 0, to);
  gradient.addColorStop(0, colour + alpha);
  gradient.addColorStop(1, `${colour}00`);
  return gradient;
}

function peaksOf(ridge: number, factor: number, left: number, right: number, base: number) {
  const peaks = [];
  for (let x = Math.floor((left - 400) / STEP) * STEP; x <= right + 400; x += STEP) {
    const height = factor * (0.55 + (0.6 * scatter(x / STEP, ridge + 3)) / 1000);
    peaks.push({ x: x + STEP / 2, y: base - height, height });
  }
  return peaks;
}

const HUES = [300, 190, 330, 260, 170];

/** A cluster of glowing towers. */
export function drawSkyline(surface: Surface, x: number, y: number, seed: number) {
  for (const { middle, foot, width, height, hue } of towersOf(x, y, seed)) {
    const top = foot - height;
    bar(surface, '#0d1020', middle - width / 2, top, width, height);
    bar(surface, '#131833', middle, top, width / 2, height);
    bar(surface, `hsla(${hue},95%,60%,.9)`, middle - width / 2, top, width, 2);
    for (let row = 6; row < height - 4; row += 7)
      for (let column = 3 - width / 2; column < width / 2 - 3; column += 5) {
        if (scatter(row + seed, Math.floor(column) + 7 * hue) % 3) continue;
        const isWarm = scatter(Math.floor(column), row) % 4 !== 0;
        const colour = isWarm ? 'rgba(255,214,140,.85)' : `hsla(${hue},90%,65%,.9)`;
        bar(surface, colour, middle + column, top + row, 2.2, 3);
      }
  }
}

/** Red lights on the highest roofs, which come and go. */
export function drawBeacons(surface: Surface, x: number, y: number, seed: number, seconds: number) {
  for (const [index, { middle, foot, height }] of towersOf(x, y, seed).entries()) {
    if (scatter(seed, index + 9) % 4) continue;
    surface.fillStyle = `rgba(255,60,80,${(0.5 + 0.5 * Math.sin(3 * seconds + seed)).toFixed(2)})`;
    surface.beginPath();
    surface.arc(middle, foot - height - 4, 2, 0, 2 * Math.PI);
    surface.fill();
  }
}

function towersOf(x: number, y: number, seed: number) {
  const count = 2 + (seed % 3);
  return Array.from({ length: count }, (_, index) => ({
    middle: x + (index - count / 2) * 26,
    foot: y + 8 * (index % 2),
    width: 18 + (scatter(seed, index) % 22),
    height: 40 + (scatter(index, seed) % 170),
    hue: HUES[(seed + index) % 5] as number,
  }));
}
