import { myKey } from '../../../map/plots/identity.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';

/** Stored for each player, as several may share the device. */
const known = () => `korl-hotel-walked ${myKey()}`;

/** Shows newcomers how to walk. Returns a function that hides the hint for good. */
export function firstSteps(stage: HTMLElement) {
  if (ls(known(), 0)) return () => {};
  const text = 'Tap the floor to walk, a seat to sit down, or a player to wave, trade and write.';
  const hint = el('p', 'hhint', text);
  stage.append(hint);
  return () => {
    lss(known(), 1);
    hint.remove();
  };
}
