/** Cuts a text until it fits, or only a few letters are left. */
export function shortened(text: string, fits: (text: string) => boolean) {
  let letters = [...text];
  while (letters.length > 4 && !fits(letters.join(''))) letters = [...letters.slice(0, -2), '…'];
  return letters.join('');
}

/** Splits a text into two lines of similar length. Returns a single line if it has no space. */
export function splitInTwo(text: string): string[] {
  const breaks = [...text.matchAll(/ /g)].map(({ index }) => index);
  const middle = text.length / 2;
  const [best] = breaks.sort((one, other) => Math.abs(one - middle) - Math.abs(other - middle));
  return best === undefined ? [text] : [text.slice(0, best), text.slice(best + 1)];
}
