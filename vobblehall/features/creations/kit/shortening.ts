/** Words whose last letters give way until they fit, or hardly any are left. */
export function shortened(text: string, fits: (text: string) => boolean) {
  let letters = [...text];
  while (letters.length > 4 && !fits(letters.join(''))) letters = [...letters.slice(0, -2), '…'];
  return letters.join('');
}

/** Two lines of about the same length; one where there is no space to break it at. */
export function inTwo(text: string): string[] {
  const breaks = [...text.matchAll(/ /g)].map(({ index }) => index);
  const middle = text.length / 2;
  const [best] = breaks.sort((one, other) => Math.abs(one - middle) - Math.abs(other - middle));
  return best === undefined ? [text] : [text.slice(0, best), text.slice(best + 1)];
}
