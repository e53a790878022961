import type { WorldPicture } from './world-picture.ts';

/** A long drawing that pauses at every `yield`, so that the map goes on moving meanwhile. */
export type Drawing = Iterator<void, void>;

/** A picture of the world that is drawn again whenever its key changes. */
export interface KeptPicture {
  shown: { key: string; kept: WorldPicture };
  next?: { key: string; kept: WorldPicture; drawing: Drawing };
}

/** Goes on for so long with the drawing for this key. Until it is done, the last picture is shown. */
export function renew(
  picture: KeptPicture,
  key: string,
  milliseconds: number,
  begin: () => { kept: WorldPicture; drawing: Drawing },
) {
  if (picture.shown.key === key || !milliseconds) return picture.shown.kept;
  if (picture.next?.key !== key) picture.next = { key, ...begin() };
  if (goOn(picture.next.drawing, milliseconds)) {
    picture.shown = picture.next;
    delete picture.next;
  }
  return picture.shown.kept;
}

function goOn(drawing: Drawing, milliseconds: number) {
  const end = performance.now() + milliseconds;
  do {
    if (drawing.next().done) return true;
  } while (performance.now() < end);
  return false;
}
