import { withSky } from '../../../map/light/evening.ts';
import { line, type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import { drawFish, drawRings } from './bite.ts';
import { type Cast, FLIGHT_SECONDS } from './cast-state.ts';

const BLANKS = { basic: '#a5713c', rod_carbon: '#2d3340', rod_gold: '#e0a72e' };

export function drawTackle(surface: Surface, size: Size, cast: Cast) {
  const tip = tipOf(size, cast);
  const float = bobberAt(size, cast);
  if (cast.seconds > FLIGHT_SECONDS) {
    drawFish(surface, size, bobberAt(size, { ...cast, state: 'wait' }), cast);
    drawRings(surface, float, cast);
  }
  drawLine(surface, tip, float, cast);
  if (cast.state !== 'done') drawBobber(surface, float, cast);
  drawRod(surface, size, tip, cast);
}

function bobberAt({ wide, high }: Size, { state, seconds, since }: Cast): Point {
  const rest: Point = [0.4 * wide, 0.6 * high];
  if (seconds < FLIGHT_SECONDS) {
    const share = seconds / FLIGHT_SECONDS;
    const from: Point = [0.7 * wide, 0.2 * high];
    return [
      from[0] + (rest[0] - from[0]) * share,
      from[1] + (rest[1] - from[1]) * share - 0.2 * high * Math.sin(Math.PI * share),
    ];
  }
  const bobs = 3 * Math.sin(2.4 * seconds);
  if (state === 'bite') return [rest[0] + 3 * Math.sin(40 * since), rest[1] + 11 + bobs];
  if (state === 'reel') {
    const share = Math.min(1, since / 1.2);
    return [rest[0] + 0.12 * wide * share + 7 * Math.sin(16 * since), rest[1] + 10 + 0.1 * high * share];
  }
  return [rest[0], rest[1] + bobs];
}

/** The tip of the rod. A fish pulls it down. */
function tipOf({ wide, high }: Size, { state, seconds, since }: Cast): Point {
  if (seconds < FLIGHT_SECONDS) {
    const swing = Math.sin((Math.PI * seconds) / FLIGHT_SECONDS);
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
