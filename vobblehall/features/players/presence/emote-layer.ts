import { el } from '../../../shared/elements.ts';

/**
 * Returns the layer for emotes and messages. It is right above the map, so it covers no buttons and catches no taps.
 */
export function emoteLayer() {
  const map = document.querySelector('.cmapw');
  const existing = map?.querySelector<HTMLElement>(':scope > .cair');
  if (existing) return existing;
  const created = el('div', 'cair');
  map?.querySelector('canvas')?.after(created);
  return created;
}

export function emoteColumn(classes: string) {
  const layer = emoteLayer();
  const existing = layer.querySelector<HTMLElement>(`:scope > .${classes}`);
  if (existing) return existing;
  const created = el('div', classes);
  layer.append(created);
  return created;
}
