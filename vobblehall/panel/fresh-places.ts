import { $, el } from '../shared/elements.ts';
import { showFailure } from './kit.ts';
import { buildWhenReleased, isUnderFinger } from './press-guard.ts';
import { savePosition } from './scrolling/keep-place.ts';

/** Weak, as the panel is rebuilt all the time. */
const places = new WeakMap<Element, () => void>();

/** Fills a part of the panel, which `updateFilled` can update without rebuilding the rest. */
export function fillUpdatable(place: HTMLElement, fill: (place: HTMLElement) => void) {
  fill(place);
  place.dataset.fresh = '';
  places.set(place, () => {
    place.replaceChildren();
    fill(place);
  });
}

/** Updates all of these parts immediately, after the player has tapped something. */
export function updateFilled() {
  const panel = $('cpanel');
  if (isUnderFinger(panel, updateFilled)) return;
  const comeBack = panel && savePosition(panel, true);
  for (const place of document.querySelectorAll('[data-fresh]')) if (place.isConnected) places.get(place)?.();
  comeBack?.();
}

export interface Known<T> {
  /** The data of this part, if it is loaded. */
  now(): T | null | undefined | false;
  read(): Promise<unknown>;
  failure: string;
}

/** Fills a part of the panel once its data is loaded, and again when that has changed. */
export function fillWhenKnown<T>(
  place: HTMLElement,
  { now, read, failure }: Known<T>,
  fill: (place: HTMLElement, known: T) => void,
  again: () => void,
) {
  const known = now();
  const before = JSON.stringify(known);
  if (known) fill(place, known);
  else place.append(el('div', 'cwait'), el('div', 'cwait'));
  read().then(
    () => {
      const told = now();
      if (!told || (known && JSON.stringify(told) === before)) return;
      // The panel was rebuilt, and loads the data itself.
      if (!place.isConnected) return;
      // Rebuilds the whole panel, which waits while the player is typing, and keeps what they have chosen.
      if (place.querySelector('input, select')) return again();
      buildWhenReleased(place, () => {
        place.replaceChildren();
        fill(place, told);
      });
    },
    () => {
      if (known) return;
      place.replaceChildren();
      showFailure(place, failure, again);
    },
  );
}
