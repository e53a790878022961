import { type Point, type Surface, spot } from '../../../map/shapes/paint.ts';
import type { Size } from '../play-window.ts';
import { type Cast, FLIGHT_SECONDS } from './cast-state.ts';

/** One ring when the bobber falls in, and several while a fish pulls. */
export function drawRings(surface: Surface, [x, y]: Point, { state, seconds, since }: Cast) {
  const isWild = state === 'bite' || state === 'reel';
  const rings = isWild
    ? [0, 0.33, 0.66].map((late) => (since * 1.7 + late) % 1)
    : [(seconds - FLIGHT_SECONDS) / 1.6];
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

/** The fish circles the bobber until it bites, and swims away after a miss. */
export function drawFish(surface: Surface, size: Size, [x, y]: Point, cast: Cast) {
  const { state, seconds, since, bites } = cast;
  if (state === 'done' || state === 'reel') return;
  const left = state === 'wait' ? Math.max(0, 1 - (seconds - FLIGHT_SECONDS) / (bites - FLIGHT_SECONDS)) : 0;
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
