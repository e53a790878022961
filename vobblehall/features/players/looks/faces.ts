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

/** What each face was drawn from. */
const drawn = new WeakMap<Element, string>();

/** Players are known by the same face all over the page: in its corner, in lists and in races, as on the map. */
export function install() {
  chosenFace.fill('look', (handle) => {
    // Whoever has signed in with X is known by the picture there until they choose a look.
    const isMine = handle.toLowerCase() === myKey();
    const isKnown = wornBy(handle)?.look || (isMine ? !isX() : isNotOnX(handle, showFaces));
    if (!isKnown || !portraits.here) return undefined;
    const face = portraits.here.portraitOf(handle);
    drawn.set(face, wornText(handle));
    return face;
  });
  townRead.after('faces', showFaces);
  // Only the city reads by itself what players wear.
  whenIdle(() => V3.at || v3Load());
}

function wornText(handle: string) {
  return JSON.stringify(wornBy(handle) ?? null);
}

/** Faces that were shown before anybody knew the look, or with another one. */
async function showFaces() {
  await portraits.bring();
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
