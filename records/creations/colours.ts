import { cutTo } from '../text.ts';
/** Colours that a maker keeps of a work. */

/** A colour as the makers write it; whoever makes one up could have a picture fail. */
export function isColour(given: unknown): given is string {
  return typeof given === 'string' && /^#[\da-f]{6}$/i.test(given);
}

/** The name of a backdrop, and its two colours from above to below. */
export type BackdropRow = [name: string, from: string, to: string];

export const OCEAN: BackdropRow = ['Ocean', '#00b4d8', '#03045e'];

export function readBackdrop(given: unknown): BackdropRow | undefined {
  if (!Array.isArray(given)) return undefined;
  const [name, from, to] = given;
  if (typeof name !== 'string' || !isColour(from) || !isColour(to)) return undefined;
  return [cutTo(name, 20), from, to];
}

/** The colours among some fields, without those that are none. */
export function coloursOf<Name extends string>(given: Record<string, unknown>, ...names: Name[]) {
  const found = names.filter((name) => isColour(given[name])).map((name) => [name, given[name]]);
  return Object.fromEntries(found) as Partial<Record<Name, string>>;
}
