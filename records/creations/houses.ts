import { readHouse } from '../houses/house-design.ts';

/** What blueprints are for, by what a work keeps of it. */
export const BLUEPRINTS = { office: 'Office', shop: 'Shop', garden: 'Garden', villa: 'Villa', cafe: 'Café' };
export type Blueprint = keyof typeof BLUEPRINTS;

/** A house, or a blueprint that says what it is for. */
export function readHouseWork({ bp, ...design }: Record<string, unknown>) {
  const house = readHouse(design);
  if (!house || (bp !== undefined && !Object.hasOwn(BLUEPRINTS, String(bp)))) return null;
  return { ...house, ...(bp !== undefined && { bp }) };
}
