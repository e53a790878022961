import { el } from '../../../shared/elements.ts';

/** A scale from bearish to bullish. Shows the middle until the score is known. */
export function gauge(score = 50) {
  const scale = el('div', 'mgauge');
  const pin = el('i');
  pin.style.left = `${score}%`;
  scale.append(pin);
  return scale;
}
