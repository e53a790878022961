/**
 * Loads the pictures of the first view while the game starts, which takes a second on slow phones. Waits for the game's
 * code, as pictures would delay it on slow networks. The build writes their names into the page.
 */
import { daylight, hourOf } from '../shared/daylight.ts';
import { ls } from '../shared/device.ts';
import { fetchWithTimeout } from '../shared/fetch-with-timeout.ts';

const { day = '', night = '' } = document.currentScript?.dataset ?? {};
const opensCity = /^(#city\b.*)?$/.test(location.hash);
if (opensCity) {
  const files = (daylight(hourOf(ls('korl-city-time', 'auto'))) < 0.5 ? night : day).split(' ');
  const code = codeCame();
  globalThis.korlPictures = new Map(files.map((file) => [file, code.then(() => ask(file))]));
}

/** Resolves when the game's code has loaded, which the page has requested by the same link. */
function codeCame() {
  const preload = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]');
  if (!preload) return Promise.resolve();
  const link = preload.cloneNode() as HTMLLinkElement;
  return new Promise<unknown>((done) => {
    link.onload = link.onerror = done;
    document.head.append(link);
  });
}

/** If this fails, the game loads the picture itself. */
async function ask(file: string) {
  try {
    const answer = await fetchWithTimeout(`/vobblehall/zezo/${file}`, { priority: 'low' });
    return answer.ok ? await createImageBitmap(await answer.blob()) : undefined;
  } catch {
    return undefined;
  }
}
