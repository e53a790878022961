import { $, el } from '../shared/elements.ts';
import { sayFailed } from './kit.ts';
import { buildFree, isUnderFinger } from './press-guard.ts';
import { keepPlace } from './scrolling/keep-place.ts';

/** The panel is built again all the time: what has left it must be free to go. */
const places = new WeakMap<Element, () => void>();

/** Fills a place of the panel, and fills it anew by itself, without the panel around it, with each `fillAgain`. */
export function keepFilled(place: HTMLElement, fill: (place: HTMLElement) => void) {
  fill(place);
  place.dataset.fresh = '';
  places.set(place, () => {
    place.replaceChildren();
    fill(place);
  });
}

/** What the player has tapped changes at once wherever it is shown. */
export function fillAgain() {
  const panel = $('cpanel');
  if (isUnderFinger(panel, fillAgain)) return;
  const comeBack = panel && keepPlace(panel, true);
  for (const place of document.querySelectorAll('[data-fresh]')) if (place.isConnected) places.get(place)?.();
  comeBack?.();
}

export interface Known<T> {
  /** What the place tells of, once that is there. */
  now(): T | null | undefined | false;
  read(): Promise<unknown>;
  /** Said where it can't be read. */
  failure: string;
}

/** Fills a place once what it tells of is known, and anew when the server tells something else. */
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
      // What the panel shows in its place by now asks for itself.
      if (!place.isConnected) return;
      // The panel waits for whoever is writing, and knows what they have chosen.
      if (place.querySelector('input, select')) return again();
      buildFree(place, () => {
        place.replaceChildren();
        fill(place, told);
      });
    },
    () => {
      if (known) return;
      place.replaceChildren();
      sayFailed(place, failure, again);
    },
  );
}
