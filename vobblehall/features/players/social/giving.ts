import { FIRST_RENT } from '../../../../records/players/profiles.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';

/** Explains why the player can't give coins now, neither to `other` nor to anyone else. */
export function whyNotGive(other?: string) {
  const earned = ZEZO.me?.earned ?? 0;
  if (earned < FIRST_RENT)
    return `You can pay other players once your shops have earned ${coins(FIRST_RENT)}. So far it is ${coins(earned)}.`;
  if (other) return `You can give ${other} nothing for now. It grows with the rent of you both.`;
  return 'You have paid other players all that you can for now. It grows with your rent.';
}
