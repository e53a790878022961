import type { WorldPicture } from './world-picture.ts';

/** A long drawing that pauses at every `yield`, so that the map goes on moving meanwhile. */
export type Drawing = Iterator<void, void>;

/** A picture of the world that is drawn again whenever its key changes. */
export interface KeptPicture {
  shown?: { key: string; kept: WorldPicture };
  next?: { key: string; kept: WorldPicture; drawing: Drawing };
}

/**
 * Goes on with the drawing for this key until the clock passes `end`. The last picture that was finished is
 * shown meanwhile; before the first one there is none.
 */
export function renew(
  picture: KeptPicture,
  key: string,
  end: number,
  begin: () => { kept: WorldPicture; drawing: Drawing },
) {
  if (picture.shown?.key !== key && performance.now() < end) {
    if (picture.next?.key !== key) picture.next = { key, ...begin() };
    if (goOn(picture.next.drawing, end)) {
      picture.shown = picture.next;
      delete picture.next;
    }
  }
  return picture.shown?.kept;
}

function goOn(drawing: Drawing, end: number) {
  do {
    if (drawing.next().done) return true;
  } while (performance.now() < end);
  return false;
}
