import { $, el } from '../shared/elements.ts';
import { showFailure } from './kit.ts';
import { buildWhenReleased, isUnderFinger } from './press-guard.ts';
import { savePosition } from './scrolling/scroll-position.ts';

/** Weak, as the panel is rebuilt all the time. */
const fillers = new WeakMap<Element, () => void>();

/** Fills a part of the panel, which `updateFilled` can update without rebuilding the rest. */
export function fillUpdatable(part: HTMLElement, fill: (place: HTMLElement) => void) {
  fill(part);
  part.dataset.fresh = '';
  fillers.set(part, () => {
    part.replaceChildren();
    fill(part);
  });
}

/** Updates all of these parts immediately, after the player has tapped something. */
export function updateFilled() {
  const panel = $('cpanel');
  if (isUnderFinger(panel, updateFilled)) return;
  const restore = panel && savePosition(panel, true);
  for (const part of document.querySelectorAll('[data-fresh]')) if (part.isConnected) fillers.get(part)?.();
  restore?.();
}

export interface Loadable<T> {
  /** The data of this part, if it is loaded. */
  now(): T | null | undefined | false;
  read(): Promise<unknown>;
  failure: string;
}

/** Fills a part of the panel once its data is loaded, and again when that has changed. */
export function fillWhenLoaded<T>(
  part: HTMLElement,
  { now, read, failure }: Loadable<T>,
  fill: (place: HTMLElement, data: T) => void,
  rebuild: () => void,
) {
  const cached = now();
  const before = JSON.stringify(cached);
  if (cached) fill(part, cached);
  else part.append(el('div', 'cwait'), el('div', 'cwait'));
  read().then(
    () => {
      const fresh = now();
      if (!fresh || (cached && JSON.stringify(fresh) === before)) return;
      // The panel was rebuilt, and loads the data itself.
      if (!part.isConnected) return;
      // Rebuilds the whole panel, which waits while the player is typing, and keeps what they have chosen.
      if (part.querySelector('input, select')) return rebuild();
      buildWhenReleased(part, () => {
        part.replaceChildren();
        fill(part, fresh);
      });
    },
    () => {
      if (cached) return;
      part.replaceChildren();
      showFailure(part, failure, rebuild);
    },
  );
}
