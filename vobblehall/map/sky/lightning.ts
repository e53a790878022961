import { randomBetween, randomItem } from '../../shared/chance.ts';
import { blend, css } from '../light/colours.ts';
import { glowImg } from '../light/glow.ts';
import { boxOf } from '../pictures/sprite-drawing.ts';
import { scaleOf } from '../pictures/sprite-sizes.ts';
import { SPR } from '../pictures/sprites.ts';
import { tileAt } from '../plots/grid.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import type { View } from '../view/view.ts';

type Point = readonly [x: number, y: number];

interface Strike {
  at: number;
  /** The main bolt, then its branches, in CSS pixels. */
  bolts: Point[][];
  foot: Point;
}

/** The duration of a strike in seconds. */
const STRIKE_SECONDS = 0.9;
/** Lightning strikes one of this many highest towers in view. */
const MAX_TARGETS = 6;

let strike: Strike | undefined;
let next = 0;
/** When the storm was last drawn. */
let lastDrawn = Number.NEGATIVE_INFINITY;

/** Strikes one of the highest towers in view from time to time, which lights up the whole city. */
export function drawLightning(surface: Surface, view: View) {
  const { seconds, width, height } = view;
  const isNewStorm = Math.abs(seconds - lastDrawn) > 1;
  lastDrawn = seconds;
  if (isNewStorm || seconds > next) {
    strike = newStrike(view);
    next = seconds + randomBetween(5, 14);
  }
  const age = strike ? (seconds - strike.at) / STRIKE_SECONDS : 1;
  if (!strike || age >= 1) return;
  const strength = glare(age);
  // Brightens everything but black, like a real flash.
  surface.globalCompositeOperation = 'color-dodge';
  surface.fillStyle = css(blend([0, 0, 0], [118, 124, 158], strength), 1);
  surface.fillRect(0, 0, width, height);
  surface.globalCompositeOperation = 'lighter';
  surface.globalAlpha = strength;
  const [x, y] = strike.foot;
  const [top = [x, 0]] = strike.bolts[0] ?? [];
  surface.drawImage(glowImg(190, 205, 255), top[0] - 260, -110, 520, 220);
  surface.drawImage(glowImg(210, 220, 255), x - 110, y - 80, 220, 160);
  if (age < 0.55)
    for (const [index, bolt] of strike.bolts.entries()) drawBolt(surface, bolt, index ? 0.45 : 1);
  surface.globalAlpha = 1;
  surface.globalCompositeOperation = 'source-over';
}

function glare(age: number) {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return 0.14 * (1 - age);
  const flash = (at: number, duration: number) =>
    Math.max(0, 1 - Math.max(0, age - at) / duration) * Number(age >= at);
  return Math.max(flash(0, 0.16), 0.85 * flash(0.2, 0.8) ** 2);
}

function newStrike(view: View): Strike {
  const foot = target(view);
  const top: Point = [foot[0] + randomBetween(-0.18, 0.18) * view.width, -10];
  const bolt = crooked(top, foot);
  const branches = [0.3, 0.45, 0.62].map((share) => {
    const from = bolt[Math.floor(share * bolt.length)] ?? top;
    const side = Math.random() < 0.5 ? -1 : 1;
    const reach = (foot[1] - from[1]) * randomBetween(0.3, 0.6);
    return crooked(from, [from[0] + side * reach * randomBetween(0.5, 1), from[1] + reach]);
  });
  return { at: view.seconds, bolts: [bolt, ...branches], foot };
}

/** Halves the line repeatedly, and moves each middle aside. */
function crooked(from: Point, to: Point, steps = 5): Point[] {
  if (!steps) return [from, to];
  const aside = 0.16 * Math.hypot(to[0] - from[0], to[1] - from[1]);
  const middle: Point = [
    (from[0] + to[0]) / 2 + randomBetween(-aside, aside),
    (from[1] + to[1]) / 2 + randomBetween(-aside, aside) / 3,
  ];
  return [...crooked(from, middle, steps - 1), ...crooked(middle, to, steps - 1).slice(1)];
}

/** The tip of a high tower on screen, or any place in the city if there is none. */
function target({ plots, zoom, width, height }: View): Point {
  const { x: left, y: top } = ZEZO.cam ?? { x: 0, y: 0 };
  const tips = plots.flatMap(([x, y, , , sx, sy]) => {
    const code = tileAt(x, y)?.item;
    const sprite = code && SPR.m.get(code);
    if (!sprite) return [];
    const high = -boxOf(sprite, code, scaleOf(code)).top;
    const tip: Point = [left + sx * zoom, top + (sy - high) * zoom];
    return tip[0] > 0.1 * width && tip[0] < 0.9 * width && tip[1] > 0.2 * height && tip[1] < 0.8 * height
      ? [{ high, tip }]
      : [];
  });
  tips.sort((one, other) => other.high - one.high);
  if (!tips.length) return [randomBetween(0.2, 0.8) * width, randomBetween(0.4, 0.8) * height];
  return randomItem(tips.slice(0, MAX_TARGETS)).tip;
}

function drawBolt(surface: Surface, bolt: Point[], thickness: number) {
  surface.lineJoin = 'round';
  surface.beginPath();
  for (const point of bolt) surface.lineTo(...point);
  for (const [width, colour] of [
    [16, 'rgba(110,140,255,.12)'],
    [7, 'rgba(150,175,255,.3)'],
    [2.4, '#fff'],
  ] as const) {
    surface.lineWidth = width * thickness;
    surface.strokeStyle = colour;
    surface.stroke();
  }
}
