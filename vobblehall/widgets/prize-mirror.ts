/** Copies the week's prize pot and the time left to the strip over the map, which appears with its first numbers. */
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
    target.closest('.prize')?.removeAttribute('hidden');
  };
  if (source.textContent !== target.textContent) copy();
  new MutationObserver(copy).observe(source, { childList: true, characterData: true, subtree: true });
}
