import { el } from '../../../shared/elements.ts';

/**
 * Returns the layer for emotes and messages. It is right above the map, so it covers no buttons and catches no taps.
 */
export function air() {
  const map = document.querySelector('.cmapw');
  const known = map?.querySelector<HTMLElement>(':scope > .cair');
  if (known) return known;
  const made = el('div', 'cair');
  map?.querySelector('canvas')?.after(made);
  return made;
}

export function columnInAir(classes: string) {
  const layer = air();
  const known = layer.querySelector<HTMLElement>(`:scope > .${classes}`);
  if (known) return known;
  const made = el('div', classes);
  layer.append(made);
  return made;
}
