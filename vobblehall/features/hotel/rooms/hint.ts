import { myKey } from '../../../map/plots/identity.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';

/** On the device, for each player who shares it. */
const known = () => `korl-hotel-walked ${myKey()}`;

/** Tells newcomers what a tap does, until they have taken their first steps. Gives what ends it. */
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
