import { myKey } from '../../../map/plots/identity.ts';
import { ls, lss } from '../../../shared/device.ts';
import { el } from '../../../shared/elements.ts';

/** Stored for each player, as several may share the device. */
const storageKey = () => `korl-hotel-walked ${myKey()}`;

/** Shows newcomers how to walk. Returns a function that hides the hint for good. */
export function showWalkingHint(stage: HTMLElement) {
  if (ls(storageKey(), 0)) return () => {};
  const text = 'Tap the floor to walk, a seat to sit down, or a player to wave, trade and write.';
  const hint = el('p', 'hhint', text);
  stage.append(hint);
  return () => {
    lss(storageKey(), 1);
    hint.remove();
  };
}
