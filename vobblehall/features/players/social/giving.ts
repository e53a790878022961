import { FIRST_RENT } from '../../../../records/players/profiles.ts';
import { ZEZO } from '../../../map/state.ts';
import { coins } from '../../../panel/coins.ts';

/** Why the player may give others nothing now. */
export function whyNothing() {
  const earned = ZEZO.me?.earned ?? 0;
  if (earned < FIRST_RENT)
    return `You can pay other players once your shops have earned ${coins(FIRST_RENT)}. So far it is ${coins(earned)}.`;
  return 'You have paid other players all that you can for now. It grows with your rent.';
}
