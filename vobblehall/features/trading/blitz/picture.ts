import { themeNow } from '../charts/frames.ts';
import { BZH, BZN } from './question.ts';

const LAST = BZN + BZH - 1;
/** The index of the last visible price. */
const LAST_VISIBLE = BZN - 1;
const GOLD = '245 197 66';
const EDGE = { across: 10, down: 12 };

/** A canvas with functions for positions on it. */
interface Plot {
  pen: CanvasRenderingContext2D;
  prices: readonly number[];
  right: number;
  bottom: number;
  x(index: number): number;
  y(price: number): number;
}

/** Draws the visible prices, and part of the hidden ones. `reveal` goes from 0 to 1. */
export function bzDraw(canvas: HTMLCanvasElement, prices: readonly number[], reveal = 0, colour = '') {
  const plot = plotOn(canvas, prices);
  if (!plot) return;
  const isLight = themeNow() === 'light';
  drawGrid(plot, isLight);
  drawCurtain(plot);
  if (!reveal) drawQuestionMark(plot);
  drawShown(plot, isLight ? '#2a0709' : '#fff4f3');
  if (reveal) drawRevealed(plot, reveal, colour);
}

/** Scales to the visible prices, so hidden ones may leave the picture. */
function plotOn(canvas: HTMLCanvasElement, prices: readonly number[]): Plot | undefined {
  const { clientWidth: width, clientHeight: height } = canvas;
  const pen = canvas.getContext('2d');
  if (!width || !height || !pen) return;
  canvas.width = width * devicePixelRatio;
  canvas.height = height * devicePixelRatio;
  pen.scale(devicePixelRatio, devicePixelRatio);
  pen.lineJoin = pen.lineCap = 'round';
  const visible = prices.slice(0, BZN);
  const [lowest, highest] = [Math.min(...visible), Math.max(...visible)];
  const room = 0.55 * (highest - lowest) + 0.002 * highest;
  const [right, bottom] = [width - EDGE.across, height - EDGE.down];
  return {
    pen,
    prices,
    right,
    bottom,
    x: (index) => EDGE.across + ((right - EDGE.across) * index) / LAST,
    y: (price) => bottom - ((bottom - EDGE.down) * (price - lowest + room)) / (highest - lowest + 2 * room),
  };
}

function drawGrid({ pen, right, bottom }: Plot, isLight: boolean) {
  pen.strokeStyle = isLight ? 'rgb(0 0 0 / 0.06)' : 'rgb(255 255 255 / 0.06)';
  for (const part of [0.25, 0.5, 0.75]) {
    const down = EDGE.down + (bottom - EDGE.down) * part;
    line(pen, [EDGE.across, down], [right, down]);
  }
}

function drawCurtain({ pen, right, bottom, x }: Plot) {
  pen.fillStyle = `rgb(${GOLD} / 0.07)`;
  pen.fillRect(x(LAST_VISIBLE), EDGE.down - 6, right + 6 - x(LAST_VISIBLE), bottom - EDGE.down + 12);
  pen.strokeStyle = `rgb(${GOLD} / 0.55)`;
  pen.setLineDash([5, 5]);
  line(pen, [x(LAST_VISIBLE), EDGE.down - 6], [x(LAST_VISIBLE), bottom + 6]);
  pen.setLineDash([]);
}

function drawQuestionMark({ pen, right, bottom, x }: Plot) {
  pen.fillStyle = `rgb(${GOLD} / 0.8)`;
  pen.font = `700 ${Math.min(46, 0.18 * (bottom + EDGE.down))}px Unbounded, sans-serif`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText('?', (x(LAST_VISIBLE) + right) / 2, (EDGE.down + bottom) / 2);
}

function drawShown(plot: Plot, colour: string) {
  const { pen, prices, bottom, x, y } = plot;
  const fade = pen.createLinearGradient(0, EDGE.down, 0, bottom);
  fade.addColorStop(0, 'rgb(232 65 66 / 0.32)');
  fade.addColorStop(1, 'rgb(232 65 66 / 0)');
  trace(plot, 0, LAST_VISIBLE);
  pen.lineTo(x(LAST_VISIBLE), bottom);
  pen.lineTo(x(0), bottom);
  pen.fillStyle = fade;
  pen.fill();
  trace(plot, 0, LAST_VISIBLE);
  pen.strokeStyle = colour;
  pen.lineWidth = 2.2;
  pen.stroke();
  dot(pen, [x(LAST_VISIBLE), y(prices[LAST_VISIBLE] ?? 0)], 4.5, '#f5c542');
}

function drawRevealed(plot: Plot, reveal: number, colour: string) {
  const { pen, prices, right, bottom, x, y } = plot;
  const now = y(prices[LAST_VISIBLE] ?? 0);
  pen.save();
  pen.beginPath();
  pen.rect(x(LAST_VISIBLE), EDGE.down - 6, right + 6 - x(LAST_VISIBLE), bottom - EDGE.down + 12);
  pen.clip();
  pen.strokeStyle = `rgb(${GOLD} / 0.5)`;
  pen.lineWidth = 1;
  pen.setLineDash([3, 4]);
  line(pen, [x(LAST_VISIBLE), now], [right + 6, now]);
  pen.setLineDash([]);
  trace(plot, LAST_VISIBLE, LAST_VISIBLE + BZH * reveal);
  pen.strokeStyle = pen.shadowColor = colour;
  pen.shadowBlur = 10;
  pen.lineWidth = 2.6;
  pen.stroke();
  pen.restore();
  if (reveal < 1) return;
  const end = Math.min(bottom, Math.max(EDGE.down, y(prices[LAST] ?? 0)));
  dot(pen, [right - 2, end], 5, colour);
}

/** A path along the prices. `to` may be a fraction. */
function trace({ pen, prices, x, y }: Plot, from: number, to: number) {
  const priceAt = (index: number) => prices[index] ?? 0;
  pen.beginPath();
  for (let index = from; index <= to; index++) pen.lineTo(x(index), y(priceAt(index)));
  const before = Math.floor(to);
  if (before === to) return;
  const price = priceAt(before) + (to - before) * (priceAt(before + 1) - priceAt(before));
  pen.lineTo(x(to), y(price));
}

type Point = [x: number, y: number];

function line(pen: CanvasRenderingContext2D, from: Point, to: Point) {
  pen.beginPath();
  pen.moveTo(...from);
  pen.lineTo(...to);
  pen.stroke();
}

function dot(pen: CanvasRenderingContext2D, [x, y]: Point, radius: number, colour: string) {
  pen.beginPath();
  pen.arc(x, y, radius, 0, 2 * Math.PI);
  pen.fillStyle = colour;
  pen.fill();
}
