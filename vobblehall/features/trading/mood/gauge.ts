import { el } from '../../../shared/elements.ts';

/** A scale from falling to rising prices, with a pin; in the middle while nothing is known. */
export function gauge(score = 50) {
  const scale = el('div', 'mgauge');
  const pin = el('i');
  pin.style.left = `${score}%`;
  scale.append(pin);
  return scale;
}
