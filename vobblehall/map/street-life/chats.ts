import { randomBetween, randomItem } from '../../shared/chance.ts';
import { clockNow } from '../clock.ts';
import type { Surface } from '../shapes/paint.ts';
import { ZEZO } from '../state.ts';
import type { Bubble, Walker } from './walkers.ts';
import { isCrossing, wPos } from './walking.ts';

const CHAT = ['👋', '😂', '📈', '🐂', '💎', '🔥', '🤝', '☕', '🚀', '👀'];
/** The minimum and maximum distance of people who stop for a chat, in plots. */
const CHAT_DISTANCES = [0.2, 0.7] as const;
/** Milliseconds between two chats, as people who walk side by side would never arrive otherwise. */
const CHAT_INTERVAL_MS = 15_000;

type Point = ReturnType<typeof wPos>;

/** Lets some of the players who meet stop for a chat. The second one answers a moment later. */
export function startChats(walkers: readonly Walker[], now: number) {
  const free = walkers.filter((walker) => walker.pause + CHAT_INTERVAL_MS <= now && !isCrossing(walker));
  // Calculated once, as everyone is compared with everyone.
  const places = free.map(wPos);
  const areNear = (one: number, other: number) => {
    const position = places[one] as Point;
    const otherPosition = places[other] as Point;
    const distance = Math.abs(position[0] - otherPosition[0]) + Math.abs(position[1] - otherPosition[1]);
    return distance > CHAT_DISTANCES[0] && distance < CHAT_DISTANCES[1];
  };
  for (const [index, one] of free.entries()) {
    if (one.pause > now) continue;
    const other = free.find(
      (other, place) => place > index && areNear(index, place) && other.pause <= now && Math.random() < 0.5,
    );
    if (!other) continue;
    const until = now + randomBetween(2500, 5500);
    for (const walker of [one, other]) Object.assign(walker, { pause: until, ph: 0 });
    one.bub = { from: now, until, emoji: randomItem(CHAT) };
    other.bub = { from: now + 700, until: until - 600, emoji: randomItem(CHAT) };
  }
}

export function drawBubble(surface: Surface, x: number, y: number, { from, until, emoji }: Bubble) {
  const now = clockNow();
  if (now < from || now >= until) return;
  surface.save();
  surface.translate(x + 6, y - 30);
  const scale = 1 / Math.min(1.4, Math.max(0.6, ZEZO.zoom));
  surface.scale(scale, scale);
  surface.fillStyle = 'rgba(255,255,255,.95)';
  surface.beginPath();
  surface.roundRect(-9, -10, 18, 16, 6);
  surface.moveTo(-3, 6);
  surface.lineTo(-6, 10);
  surface.lineTo(1, 6);
  surface.fill();
  surface.fillStyle = '#000';
  // Some fonts have emoji without colours.
  surface.font = '11px "Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", sans-serif';
  surface.textAlign = 'center';
  surface.fillText(emoji, 0, 3);
  surface.restore();
}
