import type { AvatarLook } from '../../../../records/looks.ts';
import { V3 } from '../../../map/town.ts';

/** The look that a player has saved. */
export function lookOf(name: string | null | undefined): AvatarLook | null {
  return (name && V3.av[name.toLowerCase()]?.look) || null;
}
