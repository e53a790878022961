import { pictureArrived } from '../../map/pictures/sprites.ts';

const DEBOUNCE_MS = 150;

/** Repaints a world when sprites arrive. Debounced, as many come together. Returns a function that does the same. */
export function onSpritesLoaded(world: string, repaint: () => void) {
  let waiting = 0;
  const paintSoon = () => {
    clearTimeout(waiting);
    waiting = window.setTimeout(repaint, DEBOUNCE_MS);
  };
  pictureArrived.after(world, paintSoon);
  return paintSoon;
}
