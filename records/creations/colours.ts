import { truncate } from '../text.ts';

/** Accepts only #rrggbb, as any other value could break the drawing of pictures. */
export function isColour(input: unknown): input is string {
  return typeof input === 'string' && /^#[\da-f]{6}$/i.test(input);
}

/** A backdrop: its name, and the colours at the top and at the bottom. */
export type BackdropRow = [name: string, from: string, to: string];

export const OCEAN: BackdropRow = ['Ocean', '#00b4d8', '#03045e'];

export function readBackdrop(input: unknown): BackdropRow | undefined {
  if (!Array.isArray(input)) return undefined;
  const [name, from, to] = input;
  if (typeof name !== 'string' || !isColour(from) || !isColour(to)) return undefined;
  return [truncate(name, 20), from, to];
}

export function coloursOf<Name extends string>(input: Record<string, unknown>, ...names: Name[]) {
  const found = names.filter((name) => isColour(input[name])).map((name) => [name, input[name]]);
  return Object.fromEntries(found) as Partial<Record<Name, string>>;
}
