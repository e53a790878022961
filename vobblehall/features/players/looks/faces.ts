import { chosenFace } from '../../../core/identity/avatar.ts';
import { whenIdle } from '../../../core/idle.ts';
import { part } from '../../../core/parts.ts';
import { isX } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { townRead, v3Load } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { wornBy } from './looks.ts';
import { isNotOnX } from './not-on-x.ts';

const portraits = part(() => import('./portrait.ts'));

/** The look that each face was drawn with. */
const drawn = new WeakMap<Element, string>();

/** Uses a player's look as their face all over the page. */
export function install() {
  chosenFace.fill('look', (handle) => {
    // Players from X keep their picture from there until they choose a look.
    const isMine = handle.toLowerCase() === myKey();
    const isKnown = wornBy(handle)?.look || (isMine ? !isX() : isNotOnX(handle, showFaces));
    if (!isKnown || !portraits.loaded) return undefined;
    const face = portraits.loaded.portraitOf(handle);
    drawn.set(face, wornText(handle));
    return face;
  });
  townRead.after('faces', showFaces);
  // Looks are part of the city details, which only the city's page loads by itself.
  whenIdle(() => V3.at || v3Load());
}

function wornText(handle: string) {
  return JSON.stringify(wornBy(handle) ?? null);
}

/** Redraws the faces whose look has changed, or wasn't loaded yet. */
async function showFaces() {
  await portraits.load();
  for (const face of document.querySelectorAll<HTMLElement>('[data-face]')) {
    const { face: handle = '' } = face.dataset;
    if (drawn.get(face) === wornText(handle)) continue;
    const now = chosenFace(handle);
    if (!now) continue;
    now.className = face.className;
    now.dataset.face = handle;
    face.replaceWith(now);
  }
}
