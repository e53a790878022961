/**
 * Asks for the pictures of the first view while the game itself is on its way, which takes a slow phone a second to begin.
 * They come after it, as the browser lets whatever is less urgent wait. The builder writes their names into the page.
 */
import { daylight, hourOf } from '../shared/daylight.ts';
import { ls } from '../shared/device.ts';

const { day = '', night = '' } = document.currentScript?.dataset ?? {};
const opensCity = /^(#city\b.*)?$/.test(location.hash);
if (opensCity) {
  const files = daylight(hourOf(ls('korl-city-time', 'auto'))) < 0.5 ? night : day;
  globalThis.korlPictures = new Map(files.split(' ').map((file) => [file, ask(file)]));
}

/** A picture that doesn't come is asked for again by the game. */
async function ask(file: string) {
  try {
    const answer = await fetch(`/vobblehall/zezo/${file}`, { priority: 'low' });
    return answer.ok ? await createImageBitmap(await answer.blob()) : undefined;
  } catch {
    return undefined;
  }
}
