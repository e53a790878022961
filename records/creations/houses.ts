import { readHouse } from '../lakes/house-design.ts';

const BLUEPRINTS = ['office', 'shop', 'garden', 'villa', 'cafe'];

/** A house, or a blueprint that says what it is for. */
export function readHouseWork({ bp, ...design }: Record<string, unknown>) {
  const house = readHouse(design);
  if (!house || (bp !== undefined && !BLUEPRINTS.includes(bp as string))) return null;
  return { ...house, ...(bp !== undefined && { bp }) };
}
