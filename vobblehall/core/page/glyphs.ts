import { Building2, House, LayoutGrid, Moon, ShieldCheck, Store, Sun, Trophy, User } from 'lucide-static';

/** Icons by their `data-i` attribute. */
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

export function install() {
  for (const named of document.querySelectorAll<HTMLElement>('[data-i]')) {
    const place = named.querySelector('i') ?? named;
    if (!place.hasChildNodes()) place.innerHTML = glyphs.get(named.dataset.i ?? '') ?? '';
  }
}
