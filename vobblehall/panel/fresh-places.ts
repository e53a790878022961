import { $ } from '../shared/elements.ts';
import { keepPlace } from './scrolling/keep-place.ts';

const places = new Map<HTMLElement, () => void>();

/** Fills a place of the panel, and fills it anew by itself, without the panel around it, with each `fillAgain`. */
export function keepFilled(place: HTMLElement, fill: (place: HTMLElement) => void) {
  fill(place);
  places.set(place, () => {
    place.replaceChildren();
    fill(place);
  });
}

/** What the player has tapped changes at once wherever it is shown. */
export function fillAgain() {
  const panel = $('cpanel');
  const comeBack = panel && keepPlace(panel, true);
  for (const [place, fill] of places) {
    if (place.isConnected) fill();
    else places.delete(place);
  }
  comeBack?.();
}
