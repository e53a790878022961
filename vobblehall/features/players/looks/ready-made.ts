import { fetchPicture, SPR, type Sprite } from '../../../map/pictures/sprites.ts';
import { readyMade } from '../../../map/street-life/person.ts';

/** In milliseconds, before a picture that didn't come is asked for again. */
const RETRY = 10_000;

/** By their codes; nothing while one is on its way. */
const pictures = new Map<string, ImageBitmap | undefined>();

/**
 * Whoever has chosen no look is one of the ready-made people. This is that one from near, as a "face" or on a "stage", and
 * nothing until it is there.
 */
export function seenFromNear(handle: string, as: 'face' | 'stage', arrived?: () => void) {
  const code = `${readyMade(handle)}_${as}`;
  const sprite = SPR.m.get(code);
  if (!sprite) return undefined;
  const picture = pictures.get(code);
  if (picture) return { picture, ...sprite };
  if (!pictures.has(code)) void load(code, sprite, arrived);
  return undefined;
}

/** Each has a file of its own, for which the map needn't be painted anew. */
async function load(code: string, { p }: Sprite, arrived?: () => void) {
  pictures.set(code, undefined);
  try {
    pictures.set(code, await fetchPicture(SPR.pages[p]?.day ?? ''));
    arrived?.();
  } catch {
    setTimeout(() => pictures.delete(code), RETRY);
  }
}
