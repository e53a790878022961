import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { writeTo } from '../messages/thread.ts';

/** Buttons for a player in any list. Features add theirs with `iconButton`. */
export const playerButtons = slot((buttons: HTMLElement, handle: string) => {
  if (verified()) iconButton(buttons, '✉️', `Message ${handle}`, () => writeTo(handle));
});

/** Adds a small button, mostly with only an icon. */
export function iconButton(
  parent: HTMLElement,
  icon: string,
  title: string,
  press: (button: HTMLButtonElement) => unknown,
) {
  const button = v3Btn(parent, icon, press, 'ghost');
  button.title = title;
  button.ariaLabel = title;
  return button;
}
