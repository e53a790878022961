let pictures = 0;

/** Numbers the pictures, so that the names of their gradients are unique in the page. */
export function nextPicture() {
  return ++pictures;
}

export function drawing(viewBox: string, width: number, height: number, parts: string[]) {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}" width="${width}" height="${height}" overflow="visible" aria-hidden="true">${parts.join('')}</svg>`;
}

/** Validates a size, as it may come from outside. */
export function pixels(size: unknown, fallback: number) {
  const parsed = Number(size);
  return parsed > 0 && parsed < 10_000 ? parsed : fallback;
}

type Stop = [offset: number, colour: string];

export function gradient(id: string, direction: string, ...stops: Stop[]) {
  return `<linearGradient id="${id}" ${direction}>${colourStops(...stops)}</linearGradient>`;
}

export function colourStops(...stops: Stop[]) {
  return stops.map(([offset, colour]) => `<stop offset="${offset}" stop-color="${colour}"/>`).join('');
}

const entities: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** Shortens a text, and escapes it for the markup. */
export function label(text: unknown, length: number) {
  const cut = [...String(text ?? '')].slice(0, length).join('');
  return cut.replace(/[&<>"']|\p{Surrogate}/gu, (sign) => entities[sign] ?? '');
}

/** Looks up a key that comes from outside. */
export function own<Entry>(table: Record<string, Entry>, key: unknown): Entry | undefined {
  return Object.hasOwn(table, key as PropertyKey) ? table[key as string] : undefined;
}
