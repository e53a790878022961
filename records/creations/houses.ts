import { readHouse } from '../houses/house-design.ts';

const BLUEPRINTS = ['office', 'shop', 'garden', 'villa', 'cafe'] as const;
export type Blueprint = (typeof BLUEPRINTS)[number];

/** A house, or a blueprint that says what it is for. */
export function readHouseWork({ bp, ...design }: Record<string, unknown>) {
  const house = readHouse(design);
  if (!house || (bp !== undefined && !BLUEPRINTS.includes(bp as Blueprint))) return null;
  return { ...house, ...(bp !== undefined && { bp }) };
}
