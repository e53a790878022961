import { Building2, House, LayoutGrid, Moon, ShieldCheck, Store, Sun, Trophy, User } from 'lucide-static';

/** The icons that the page's markup names by `data-i`. */
export const glyphs = new Map([
  ['home', House],
  ['zezo', Building2],
  ['market', Store],
  ['boards', Trophy],
  ['clans', ShieldCheck],
  ['profile', User],
  ['more', LayoutGrid],
  ['sun', Sun],
  ['moon', Moon],
]);

/** Draws each named icon into its place, unless something is drawn there already. */
export function install() {
  for (const named of document.querySelectorAll<HTMLElement>('[data-i]')) {
    const place = named.querySelector('i') ?? named;
    if (!place.hasChildNodes()) place.innerHTML = glyphs.get(named.dataset.i ?? '') ?? '';
  }
}
