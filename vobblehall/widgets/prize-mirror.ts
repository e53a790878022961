/** Copies the weekly prize pot and the time left to the strip above the map, for players who can win it. */
import { winsAvax } from '../shared/real.ts';

const pairs = [
  ['pzbpot', 'pztv'],
  ['pzbcd', 'pztd'],
] as const;

for (const [from, to] of pairs) {
  const source = document.getElementById(from);
  const target = document.getElementById(to);
  if (!source || !target) continue;
  const copy = () => {
    target.textContent = source.textContent;
  };
  copy();
  target.closest('.prize')?.toggleAttribute('hidden', !winsAvax());
  new MutationObserver(copy).observe(source, { childList: true, characterData: true, subtree: true });
}
