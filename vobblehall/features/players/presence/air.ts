import { el } from '../../../shared/elements.ts';

/**
 * Where what players send floats: right over the map, so that no button, goal or card on it is ever covered, and no tap
 * is caught.
 */
export function air() {
  const map = document.querySelector('.cmapw');
  const known = map?.querySelector<HTMLElement>(':scope > .cair');
  if (known) return known;
  const made = el('div', 'cair');
  map?.querySelector('canvas')?.after(made);
  return made;
}

/** A column in the air that is there once, such as that of the bubbles. */
export function columnInAir(classes: string) {
  const layer = air();
  const known = layer.querySelector<HTMLElement>(`:scope > .${classes}`);
  if (known) return known;
  const made = el('div', classes);
  layer.append(made);
  return made;
}
