/** Copies the weekly prize pot and the time left to the strip above the map, for players who can win it. */
import { ls, lss } from '../shared/device.ts';
import { winsAvax } from '../shared/real.ts';

const pairs = [
  ['pzbpot', 'pztv'],
  ['pzbcd', 'pztd'],
] as const;

/** The storage key of the last pot. Shown until the pot is loaded, so that the panel doesn't move. */
const LAST = 'korl-pot';
/** The text before the chain has answered, and if it doesn't. */
const COMING = '…';
const UNKNOWN = '–';

function potIn(text: string) {
  if (text === COMING) return ls(LAST, text);
  if (text !== UNKNOWN) lss(LAST, isPot(text) ? text : null);
  return text;
}

/** Without a pot, the text contains no amount. */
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
