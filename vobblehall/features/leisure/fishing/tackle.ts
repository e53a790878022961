/** Rod, line and bobber, and the fish that comes closer. */
import { withSky } from '../../../map/light/evening.ts';
import { line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';

export interface Cast {
  state: 'wait' | 'bite' | 'reel' | 'done' | 'miss';
  /** Seconds since the line was cast, and since this state began. */
  seconds: number;
  since: number;
  /** When the fish bites. */
  bites: number;
  rod: 'basic' | 'rod_carbon' | 'rod_gold';
}

/** Seconds until the bobber lies on the water. */
export const FLIES = 0.7;
const BLANKS = { basic: '#a5713c', rod_carbon: '#2d3340', rod_gold: '#e0a72e' };

export function drawTackle(surface: Surface, size: Size, cast: Cast) {
  const tip = tipOf(size, cast);
  const float = bobberAt(size, cast);
  if (cast.seconds > FLIES) {
    drawFish(surface, size, cast);
    drawRings(surface, float, cast);
  }
  drawLine(surface, tip, float, cast);
  if (cast.state !== 'done') drawBobber(surface, float, cast);
  drawRod(surface, size, tip, cast);
}

/** Where the bobber is: in the air, on the water, or on its way to the player. */
export function bobberAt({ wide, high }: Size, { state, seconds, since }: Cast): Point {
  const rest: Point = [0.4 * wide, 0.6 * high];
  if (seconds < FLIES) {
    const way = seconds / FLIES;
    const from: Point = [0.7 * wide, 0.2 * high];
    return [
      from[0] + (rest[0] - from[0]) * way,
      from[1] + (rest[1] - from[1]) * way - 0.2 * high * Math.sin(Math.PI * way),
    ];
  }
  const bobs = 3 * Math.sin(2.4 * seconds);
  if (state === 'bite') return [rest[0] + 3 * Math.sin(40 * since), rest[1] + 11 + bobs];
  if (state === 'reel') {
    const way = Math.min(1, since / 1.2);
    return [rest[0] + 0.12 * wide * way + 7 * Math.sin(16 * since), rest[1] + 10 + 0.1 * high * way];
  }
  return [rest[0], rest[1] + bobs];
}

/** The fish pulls it down. */
function tipOf({ wide, high }: Size, { state, seconds, since }: Cast): Point {
  if (seconds < FLIES) {
    const swing = Math.sin((Math.PI * seconds) / FLIES);
    return [(0.62 + 0.18 * swing) * wide, (0.27 - 0.1 * swing) * high];
  }
  if (state === 'bite') return [0.6 * wide, (0.32 + 0.012 * Math.sin(30 * since)) * high];
  if (state === 'reel') return [0.58 * wide, (0.37 + 0.02 * Math.sin(18 * since)) * high];
  return [0.62 * wide, (0.27 + 0.004 * Math.sin(1.6 * seconds)) * high];
}

function drawRod(surface: Surface, { wide, high }: Size, [x, y]: Point, { rod, state, since }: Cast) {
  const butt: Point = [0.9 * wide, 1.02 * high];
  const bend: Point = [0.8 * wide, 0.3 * high + 0.35 * (y - 0.27 * high)];
  const at = (part: number): Point => {
    const [a, b, c] = [(1 - part) ** 2, 2 * part * (1 - part), part ** 2];
    return [a * butt[0] + b * bend[0] + c * x, a * butt[1] + b * bend[1] + c * y];
  };
  const thick = Math.max(6, Math.min(11, high / 60));
  surface.lineCap = 'round';
  const pieces = 18;
  for (let piece = 0; piece < pieces; piece++) {
    const [from, to] = [piece / pieces, (piece + 1) / pieces];
    line(
      surface,
      withSky(BLANKS[rod], BLANKS[rod], '#1d1a26'),
      thick * (1.05 - from * 0.85),
      at(from),
      at(to),
    );
  }
  line(surface, withSky('#d9b07a', '#b98a6a', '#5b4a4a'), thick * 1.9, at(0), at(0.12));
  line(surface, withSky('#d9b07a', '#b98a6a', '#5b4a4a'), thick * 1.6, at(0.17), at(0.21));
  for (const ring of [0.4, 0.58, 0.74, 0.88]) {
    const [rx, ry] = at(ring);
    spot(surface, '#e9edf2', rx - 1, ry + 3, 2.2);
  }
  const [rx, ry] = at(0.145);
  const turn = state === 'reel' ? 14 * since : 0.6;
  spot(surface, '#39404c', rx - thick, ry + thick, thick * 1.7);
  spot(surface, '#aeb6c2', rx - thick, ry + thick, thick * 1.1);
  const knob: Point = [rx - thick + 2.4 * thick * Math.cos(turn), ry + thick + 2.4 * thick * Math.sin(turn)];
  line(surface, '#39404c', 3, [rx - thick, ry + thick], knob);
  spot(surface, '#d5363a', ...knob, thick * 0.6);
}

function drawLine(surface: Surface, [x, y]: Point, [toX, toY]: Point, { state }: Cast) {
  const isTight = state === 'bite' || state === 'reel';
  surface.strokeStyle = 'rgba(255,255,255,.85)';
  surface.lineWidth = 1.2;
  surface.beginPath();
  surface.moveTo(x, y);
  surface.quadraticCurveTo((x + toX) / 2, (y + toY) / 2 + (isTight ? 0 : 34), toX, toY - 8);
  surface.stroke();
}

function drawBobber(surface: Surface, [x, y]: Point, { state }: Cast) {
  const radius = 9;
  const isUnder = state === 'bite' || state === 'reel';
  surface.save();
  surface.beginPath();
  surface.rect(x - 40, y - 60, 80, isUnder ? 60 : 66);
  surface.clip();
  spot(surface, '#ffffff', x, y, radius);
  surface.fillStyle = '#e84142';
  surface.beginPath();
  surface.arc(x, y, radius, Math.PI, 0);
  surface.fill();
  surface.fillStyle = '#7c1f24';
  surface.fillRect(x - 1.5, y - radius - 7, 3, 8);
  surface.restore();
}

/** Rings run out from the bobber: one when it falls in, and many while a fish pulls. */
function drawRings(surface: Surface, [x, y]: Point, { state, seconds, since }: Cast) {
  const isWild = state === 'bite' || state === 'reel';
  const rings = isWild ? [0, 0.33, 0.66].map((late) => (since * 1.7 + late) % 1) : [(seconds - FLIES) / 1.6];
  surface.lineWidth = 2;
  for (const age of rings) {
    if (age > 1) continue;
    surface.strokeStyle = `rgba(255,255,255,${0.75 * (1 - age)})`;
    surface.beginPath();
    surface.ellipse(x, y + 5, 10 + 46 * age, 4 + 15 * age, 0, 0, 2 * Math.PI);
    surface.stroke();
  }
  if (!isWild) return;
  surface.fillStyle = 'rgba(255,255,255,.9)';
  for (let drop = 0; drop < 9; drop++) {
    const age = (since * 2.1 + drop * 0.37) % 1;
    const aside = (((drop * 0.618) % 1) - 0.5) * 60 * age;
    surface.beginPath();
    surface.arc(x + aside, y - 50 * age * (1 - age) * 2, 2.4 * (1 - age) + 0.6, 0, 7);
    surface.fill();
  }
}

/** A shadow circles the bobber until it bites. After a miss it is off. */
function drawFish(surface: Surface, size: Size, cast: Cast) {
  const { state, seconds, since, bites } = cast;
  if (state === 'done' || state === 'reel') return;
  const [x, y] = bobberAt(size, { ...cast, state: 'wait' });
  const left = state === 'wait' ? Math.max(0, 1 - (seconds - FLIES) / (bites - FLIES)) : 0;
  const angle = 5 * left + 0.6;
  const away = state === 'miss' ? 0.9 * since * size.wide : left * 0.32 * size.wide;
  const heading = state === 'miss' ? 0.6 : angle - Math.PI / 2 - 0.5;
  const long = Math.min(34, 0.07 * size.wide + 8);
  surface.save();
  surface.translate(x + away * Math.cos(angle), y + 20 + 0.42 * away * Math.sin(angle));
  surface.scale(1, 0.5);
  surface.rotate(heading);
  surface.globalAlpha = 0.34 * Math.min(1, 1.15 - left) * (state === 'miss' ? Math.max(0, 1 - since) : 1);
  const wag = 0.35 * Math.sin(9 * seconds);
  spot(surface, '#04243a', 0, 0, long, long * 0.36);
  surface.beginPath();
  surface.moveTo(-long * 0.8, 0);
  surface.lineTo(-long * 1.55, long * (wag - 0.42));
  surface.lineTo(-long * 1.3, long * wag * 0.6);
  surface.lineTo(-long * 1.55, long * (wag + 0.42));
  surface.fill();
  surface.restore();
}
