/** Copies the week's prize pot and the time left to the strip over the map, which is there while there is a pot. */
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
    // A pot has an amount; until then, the text says that there is none.
    if (to === 'pztv') target.closest('.prize')?.toggleAttribute('hidden', !/\d/.test(target.textContent));
  };
  copy();
  new MutationObserver(copy).observe(source, { childList: true, characterData: true, subtree: true });
}
