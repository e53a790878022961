import { type AvatarLook, LOOK } from '../../../../records/players/looks.ts';
import type { Avatar } from '../../../../records/town.ts';
import { OUTFITS } from './outfits.ts';

/** For players who haven't chosen a look. */
const DEFAULT_LOOK: AvatarLook = { skin: 1, hair: 1 };

/** A player's look, with the outfit and hat that they wear over it. */
export interface Attire {
  /** Indexes in the lists of `LOOK`. */
  hair: number;
  top: number;
  acc: number;
  hat: string | null;
  colours: Record<'skin' | 'hair' | 'top' | 'trousers' | 'shoes' | 'shirt' | 'tie', string>;
}

/** Players who have chosen nothing are shown as one of the ready-made people. */
export function isDressed(worn: Avatar | null | undefined): worn is Avatar {
  return Boolean(worn?.look || worn?.hat || worn?.shirt);
}

export function attireOf({ look = DEFAULT_LOOK, hat = null, shirt }: Avatar): Attire {
  const outfit = OUTFITS.get(shirt ?? '');
  return {
    hair: look.hair ?? 1,
    top: outfit?.top ?? look.top ?? 0,
    acc: look.acc ?? 0,
    hat,
    colours: {
      skin: LOOK.skin[look.skin ?? 0] ?? LOOK.skin[0],
      hair: look.hairc ?? '#1d1a18',
      top: look.topc ?? '#e84142',
      trousers: look.legsc ?? '#1d2a44',
      shoes: look.shoec ?? '#111111',
      shirt: '#f4f4f4',
      tie: '#c62828',
      ...outfit?.colours,
    },
  };
}
