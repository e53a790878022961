import { el } from '../shared/elements.ts';

/** Milliseconds, as in `parts.css`. */
const DURATION_MS = 1000;

/** Lets a text rise from what the player has tapped. It stays visible if that is rebuilt. */
export function rise(from: Element, text: string) {
  const { left, top, width, height } = from.getBoundingClientRect();
  riseAt(left + width / 2, top + height / 3, text);
}

export function riseAt(x: number, y: number, text: string) {
  const line = el('b', 'crise', text);
  line.style.left = `${Math.min(innerWidth - 60, Math.max(60, x))}px`;
  line.style.top = `${y}px`;
  (document.fullscreenElement ?? document.body).append(line);
  setTimeout(() => line.remove(), DURATION_MS);
}
