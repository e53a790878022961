/** Copies the week's prize pot and the time left from the lobby's prize card to the strip over the map. */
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
  new MutationObserver(copy).observe(source, { childList: true, characterData: true, subtree: true });
}
