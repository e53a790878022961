import { pictureArrived } from '../../map/pictures/sprites.ts';

const MOMENT = 150;

/** Repaints a world when sprites arrive. Debounced, as many come together. Returns a function that does the same. */
export function whenPicturesCome(world: string, paintAnew: () => void) {
  let waiting = 0;
  const paintSoon = () => {
    clearTimeout(waiting);
    waiting = window.setTimeout(paintAnew, MOMENT);
  };
  pictureArrived.after(world, paintSoon);
  return paintSoon;
}
