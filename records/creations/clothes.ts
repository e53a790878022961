import { type AvatarLook, LOOK, lookFrom } from '../players/looks.ts';
import { type Wrap, wrapFrom } from './rides.ts';

export const SKINS = ['outfit', 'car', 'jet'] as const;
export type SkinKind = (typeof SKINS)[number];

export const NEW_CLOTHES: AvatarLook = {
  hair: 1,
  hairc: LOOK.hairc[0],
  top: 1,
  topc: LOOK.topc[2],
  legs: 0,
  legsc: LOOK.legsc[0],
  shoec: LOOK.shoec[0],
  acc: 0,
};
export const NEW_WRAP: Wrap = { c1: '#3a6df0', c2: '#ffd23f', p: 'racing' };

/** An avatar's look without the skin, which clothes don't change. Undefined if it is invalid. */
export function clothesFrom(input: unknown): AvatarLook | undefined {
  const look = lookFrom(input);
  if (!look) return undefined;
  const { skin: _, ...clothes } = look;
  return clothes;
}

/** Reads clothes for avatars, or colours for a car or a jet. */
export function readSkin({ sub, look, wrap }: Record<string, unknown>) {
  if (sub === 'car' || sub === 'jet') return { cat: 'skin', sub, wrap: wrapFrom(wrap, NEW_WRAP) };
  const clothes = clothesFrom(look);
  return clothes && sub === 'outfit' ? { cat: 'skin', sub, look: clothes } : null;
}
