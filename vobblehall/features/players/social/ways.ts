import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { writeTo } from '../messages/thread.ts';

/** What can be done with a player wherever they are listed. A feature adds its button with `wayTo`. */
export const waysToPlayer = slot((ways: HTMLElement, handle: string) => {
  if (verified()) wayTo(ways, '✉️', `Message ${handle}`, () => writeTo(handle));
});

/** A button as wide as its picture; the title says what it does. */
export function wayTo(
  ways: HTMLElement,
  icon: string,
  title: string,
  press: (button: HTMLButtonElement) => unknown,
) {
  const button = v3Btn(ways, icon, press, 'ghost');
  button.title = title;
  button.ariaLabel = title;
  return button;
}
