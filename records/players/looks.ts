/** Avatars: body, hair, clothes and one accessory. The page and the server share the choices. */

/** Missing fields have their defaults. */
export interface AvatarLook {
  /** Indices into the lists of `LOOK`. */
  skin?: number;
  hair?: number;
  top?: number;
  acc?: number;
  /** The cut of the trousers. There is only one, number 0. */
  legs?: number;
  /** Colours, written #rrggbb. */
  hairc?: string;
  topc?: string;
  legsc?: string;
  shoec?: string;
}

declare module '../town.ts' {
  interface Avatar {
    look?: AvatarLook;
  }
}

declare module '../city.ts' {
  interface MeRecord {
    /** Null until the player picks one. */
    look: AvatarLook | null;
  }
}

/** The choices in the look editor. */
export const LOOK = {
  skin: ['#ffdfc4', '#f0c8a0', '#d9a273', '#b87a4b', '#8d5a32', '#5c3a1f'],
  hair: ['Bald', 'Short', 'Long', 'Spiky', 'Bun', 'Afro', 'Mohawk'],
  top: ['T-shirt', 'Suit', 'Hoodie', 'Tank top'],
  acc: ['None', 'Glasses', 'Shades', 'Gold chain', 'Backpack'],
  hairc: ['#1d1a18', '#4a2f1c', '#8b5a2b', '#d8b25a', '#e8e2d0', '#c0392b', '#ff4fd8', '#4dabf7'],
  topc: ['#e84142', '#1d1d24', '#ffffff', '#f5c542', '#3b82f6', '#2fbf71', '#a259ff', '#ff9f43'],
  legsc: ['#1d2a44', '#1d1d24', '#8b6a4a', '#e8e2d0', '#3b4252', '#2f6f4f'],
  shoec: ['#111111', '#ffffff', '#e84142', '#8b5a2b'],
} as const;

const PLACES = {
  skin: LOOK.skin.length,
  hair: LOOK.hair.length,
  top: LOOK.top.length,
  acc: LOOK.acc.length,
  legs: 1,
};
const COLOURS = ['hairc', 'topc', 'legsc', 'shoec'] as const;

/** Picks the fields of a look from untrusted input. Undefined if one is invalid. */
export function lookFrom(input: unknown): AvatarLook | undefined {
  if (typeof input !== 'object' || input === null || Array.isArray(input)) return undefined;
  const fields = new Map(Object.entries(input));
  const look: Record<string, unknown> = {};
  for (const [name, count] of Object.entries(PLACES)) {
    const place = fields.get(name);
    if (place === undefined) continue;
    if (!Number.isInteger(place) || place < 0 || place >= count) return undefined;
    look[name] = place;
  }
  for (const name of COLOURS) {
    const colour = fields.get(name);
    if (colour === undefined) continue;
    if (typeof colour !== 'string' || !/^#[0-9a-f]{6}$/i.test(colour)) return undefined;
    look[name] = colour.toLowerCase();
  }
  return look;
}
