/** Draws a clash: two castles, and the shots between them. */
import type { LiveClash } from '../../../../records/clans/clash.ts';
import { pts } from '../../../shared/format.ts';
import { type Banner, castle } from './castle.ts';

/** `t` is the position of the shot: 1 is the other castle. */
interface Shot {
  t: number;
  ours: boolean;
}

const HEIGHT = 150;
const GROUND = 112;
const FLIGHT_MS = 650;
/** The value of `t` when the explosion ends. */
const EXPLOSION_END = 1.6;

const OWN_BANNER: Banner = { at: 0.2, colour: '#4a8df0', direction: 1 };
const OTHER_BANNER: Banner = { at: 0.8, colour: '#e5484d', direction: -1 };

/** Fractions of the sky's width and height. */
const STARS = [
  [0.06, 0.2],
  [0.33, 0.12],
  [0.42, 0.42],
  [0.57, 0.18],
  [0.66, 0.38],
  [0.95, 0.26],
] as const;

export function arena(canvas: HTMLCanvasElement, live: LiveClash, shot: Shot | null) {
  const surface = canvas.getContext('2d');
  if (!surface) return;
  const wide = canvas.clientWidth || 340;
  const scale = Math.min(2, devicePixelRatio || 1);
  if (canvas.width !== Math.round(wide * scale)) {
    canvas.width = Math.round(wide * scale);
    canvas.height = HEIGHT * scale;
  }
  surface.setTransform(scale, 0, 0, scale, 0, 0);
  const isNight = getComputedStyle(canvas).colorScheme !== 'light';
  drawField(surface, wide, isNight);
  for (const [banner, side] of [
    [OWN_BANNER, live.us],
    [OTHER_BANNER, live.them],
  ] as const) {
    const x = Math.round(wide * banner.at);
    castle(surface, x, GROUND, banner, isNight);
    write(surface, pts(side.pts), x, 22, 19, isNight);
    write(surface, `[${side.tag}]`, x, GROUND + 22, 13, true);
  }
  write(surface, 'VS', wide / 2, GROUND - 26, 19, isNight);
  if (shot) drawShot(surface, wide, shot);
}

/** Animates a shot. Also calls `done` if the canvas has been removed meanwhile. */
export function fire(canvas: HTMLCanvasElement, live: LiveClash, isOurs: boolean, done: () => void) {
  const began = performance.now();
  const draw = () => {
    const t = (performance.now() - began) / FLIGHT_MS;
    if (t >= EXPLOSION_END || !canvas.isConnected) return done();
    arena(canvas, live, { t, ours: isOurs });
    requestAnimationFrame(draw);
  };
  draw();
}

function drawField(surface: CanvasRenderingContext2D, wide: number, isNight: boolean) {
  const sky = surface.createLinearGradient(0, 0, 0, GROUND);
  sky.addColorStop(0, isNight ? '#2b3260' : '#a6daf2');
  sky.addColorStop(1, isNight ? '#8a5a66' : '#fdeccd');
  surface.fillStyle = sky;
  surface.fillRect(0, 0, wide, GROUND);
  surface.fillStyle = isNight ? '#fff4e3' : '#fffdf8';
  for (const [x, y] of STARS) {
    surface.beginPath();
    surface.arc(x * wide, y * GROUND, isNight ? 1.2 : 2, 0, 7);
    surface.fill();
  }
  surface.fillStyle = isNight ? '#ffe9c8' : '#ffd24d';
  surface.beginPath();
  surface.arc(wide / 2, 38, 12, 0, 7);
  surface.fill();
  hills(surface, wide, 22, isNight ? '#5b4766' : '#cfe3bb');
  hills(surface, wide, 10, isNight ? '#453a58' : '#a9cf95');
  const grass = surface.createLinearGradient(0, GROUND, 0, HEIGHT);
  grass.addColorStop(0, isNight ? '#3c7a4a' : '#7cc061');
  grass.addColorStop(1, isNight ? '#275538' : '#569a47');
  surface.fillStyle = grass;
  surface.fillRect(0, GROUND, wide, HEIGHT - GROUND);
}

function hills(surface: CanvasRenderingContext2D, wide: number, high: number, colour: string) {
  surface.fillStyle = colour;
  surface.beginPath();
  surface.moveTo(0, GROUND);
  for (let x = 0; x <= wide; x += 4)
    surface.lineTo(x, GROUND - high - 7 * Math.sin(x / 37 + high) - 4 * Math.sin(x / 17 + high));
  surface.lineTo(wide, GROUND);
  surface.fill();
}

function write(
  surface: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  size: number,
  isLight: boolean,
) {
  surface.font = `700 ${size}px Unbounded, "DM Sans", sans-serif`;
  surface.textAlign = 'center';
  surface.lineJoin = 'round';
  surface.lineWidth = 3;
  surface.strokeStyle = isLight ? 'rgb(32 16 32 / 0.55)' : 'rgb(255 253 248 / 0.7)';
  surface.strokeText(text, x, y);
  surface.fillStyle = isLight ? '#fff4e3' : '#33202b';
  surface.fillText(text, x, y);
}

function drawShot(surface: CanvasRenderingContext2D, wide: number, { t, ours }: Shot) {
  const [from, to] = (ours ? [OWN_BANNER, OTHER_BANNER] : [OTHER_BANNER, OWN_BANNER]).map(
    ({ at }) => at * wide,
  ) as [number, number];
  const ball = (x: number, y: number, radius: number, opacity: number) => {
    surface.globalAlpha = Math.max(0, opacity);
    surface.beginPath();
    surface.arc(x, y, radius, 0, 7);
    surface.fill();
    surface.globalAlpha = 1;
  };
  surface.fillStyle = '#f9c850';
  if (t >= 1) return ball(to, GROUND - 40, 14 + (t - 1) * 40, EXPLOSION_END - t);
  const x = from + (to - from) * t;
  const y = GROUND - 52 - Math.sin(Math.PI * t) * 44;
  ball(x - 7 * Math.sign(to - from), y + 2, 3.5, 0.45);
  ball(x, y, 5, 1);
}
