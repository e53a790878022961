import { fetchPicture, SPR, type Sprite } from '../../../map/pictures/sprites.ts';
import { readyMade } from '../../../map/street-life/person.ts';

/** Milliseconds before a failed picture is requested again. */
const RETRY_DELAY_MS = 10_000;

/** Pictures by code. Undefined while one is loading. */
const pictures = new Map<string, ImageBitmap | undefined>();

/**
 * Returns a large picture of a player who has chosen no look, and is one of the ready-made people. Undefined until it
 * is loaded.
 */
export function largePicture(handle: string, as: 'face' | 'stage', arrived?: () => void) {
  const code = `${readyMade(handle)}_${as}`;
  const sprite = SPR.m.get(code);
  if (!sprite) return undefined;
  const picture = pictures.get(code);
  if (picture) return { picture, ...sprite };
  if (!pictures.has(code)) void load(code, sprite, arrived);
  return undefined;
}

/** Each picture has a file of its own, so the map isn't repainted when it arrives. */
async function load(code: string, { p }: Sprite, arrived?: () => void) {
  pictures.set(code, undefined);
  try {
    pictures.set(code, await fetchPicture(SPR.pages[p]?.day ?? ''));
    arrived?.();
  } catch {
    setTimeout(() => pictures.delete(code), RETRY_DELAY_MS);
  }
}
