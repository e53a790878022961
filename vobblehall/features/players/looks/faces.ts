import { chosenFace } from '../../../core/identity/avatar.ts';
import { part } from '../../../core/parts.ts';
import { whenResting } from '../../../core/resting.ts';
import { townRead, v3Load } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { wornBy } from './looks.ts';

const portraits = part(() => import('./portrait.ts'));

/** What each face was drawn from. */
const drawn = new WeakMap<Element, string>();

/** Whoever has chosen a look is known by it all over the page: in its corner, in lists and in races. */
export function install() {
  chosenFace.wrap('look', () => (handle) => {
    const worn = wornBy(handle);
    if (!worn?.look || !portraits.here) return undefined;
    const face = portraits.here.portraitOf(handle);
    drawn.set(face, JSON.stringify(worn));
    return face;
  });
  townRead.after('faces', showFaces);
  // Only the city reads by itself what players wear.
  whenResting(() => V3.at || v3Load());
}

/** Faces that were shown before anybody knew the look, or with another one. */
async function showFaces() {
  await portraits.bring();
  for (const face of document.querySelectorAll<HTMLElement>('[data-face]')) {
    const { face: handle = '' } = face.dataset;
    const worn = wornBy(handle);
    if (!worn?.look || drawn.get(face) === JSON.stringify(worn)) continue;
    const now = chosenFace(handle);
    if (!now) continue;
    now.className = face.className;
    now.dataset.face = handle;
    face.replaceWith(now);
  }
}
