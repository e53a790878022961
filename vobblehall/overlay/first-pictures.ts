/**
 * Asks for the pictures of the first view while the game itself begins, which takes a slow phone a second. On a slow network
 * they would hold up its code, and with it all that can be read and pressed. The builder writes their names into the page.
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

/** The page has asked for the game's code by such a link. Another one is answered once that is there. */
function codeCame() {
  const asked = document.querySelector<HTMLLinkElement>('link[rel="modulepreload"]');
  if (!asked) return Promise.resolve();
  const link = asked.cloneNode() as HTMLLinkElement;
  return new Promise<unknown>((done) => {
    link.onload = link.onerror = done;
    document.head.append(link);
  });
}

/** A picture that doesn't come is asked for again by the game. */
async function ask(file: string) {
  try {
    const answer = await fetchWithTimeout(`/vobblehall/zezo/${file}`, { priority: 'low' });
    return answer.ok ? await createImageBitmap(await answer.blob()) : undefined;
  } catch {
    return undefined;
  }
}
