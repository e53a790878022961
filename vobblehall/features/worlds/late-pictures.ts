import { pictureArrived } from '../../map/pictures/sprites.ts';

/** In milliseconds. */
const MOMENT = 150;

/**
 * Has a world paint anew what stood there as a plain shape, once its pictures have come: many do at the same time. The
 * result asks for that, too.
 */
export function whenPicturesCome(world: string, paintAnew: () => void) {
  let waiting = 0;
  const paintSoon = () => {
    clearTimeout(waiting);
    waiting = window.setTimeout(paintAnew, MOMENT);
  };
  pictureArrived.after(world, paintSoon);
  return paintSoon;
}
