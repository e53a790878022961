/**
 * Copies the week's prize pot and the time left to the strip over the map, which is there while there is a pot that the
 * player could win.
 */
import { ls, lss } from '../shared/device.ts';
import { winsAvax } from '../shared/real.ts';

const pairs = [
  ['pzbpot', 'pztv'],
  ['pzbcd', 'pztd'],
] as const;

/** The last pot, on the device: until this one is read it keeps the place, or the panel would move below the pointer. */
const LAST = 'korl-pot';
/** What stands there before the chain has answered, and where it doesn't. */
const COMING = '…';
const UNKNOWN = '–';

function potIn(text: string) {
  if (text === COMING) return ls(LAST, text);
  if (text !== UNKNOWN) lss(LAST, isPot(text) ? text : null);
  return text;
}

/** A pot has an amount; until then, the text says that there is none. */
function isPot(text: string) {
  return /\d/.test(text);
}

for (const [from, to] of pairs) {
  const source = document.getElementById(from);
  const target = document.getElementById(to);
  if (!source || !target) continue;
  const copy = () => {
    const text = to === 'pztv' ? potIn(source.textContent) : source.textContent;
    target.textContent = text;
    if (to === 'pztv') target.closest('.prize')?.toggleAttribute('hidden', !isPot(text) || !winsAvax());
  };
  copy();
  new MutationObserver(copy).observe(source, { childList: true, characterData: true, subtree: true });
}
