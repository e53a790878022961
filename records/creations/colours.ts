import { truncate } from '../text.ts';

/** Accepts only #rrggbb, as any other value could break the drawing of pictures. */
export function isColour(given: unknown): given is string {
  return typeof given === 'string' && /^#[\da-f]{6}$/i.test(given);
}

/** A backdrop: its name, and the colours at the top and at the bottom. */
export type BackdropRow = [name: string, from: string, to: string];

export const OCEAN: BackdropRow = ['Ocean', '#00b4d8', '#03045e'];

export function readBackdrop(given: unknown): BackdropRow | undefined {
  if (!Array.isArray(given)) return undefined;
  const [name, from, to] = given;
  if (typeof name !== 'string' || !isColour(from) || !isColour(to)) return undefined;
  return [truncate(name, 20), from, to];
}

export function coloursOf<Name extends string>(given: Record<string, unknown>, ...names: Name[]) {
  const found = names.filter((name) => isColour(given[name])).map((name) => [name, given[name]]);
  return Object.fromEntries(found) as Partial<Record<Name, string>>;
}
