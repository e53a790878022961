import { readHouse } from '../houses/house-design.ts';

/** Purposes of blueprints, by the code that a work stores. */
export const BLUEPRINTS = { office: 'Office', shop: 'Shop', garden: 'Garden', villa: 'Villa', cafe: 'Café' };
export type Blueprint = keyof typeof BLUEPRINTS;

export function readHouseWork({ bp, ...design }: Record<string, unknown>) {
  const house = readHouse(design);
  if (!house || (bp !== undefined && !Object.hasOwn(BLUEPRINTS, String(bp)))) return null;
  return { ...house, ...(bp !== undefined && { bp }) };
}
