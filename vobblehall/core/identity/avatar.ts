import { el } from '../../shared/elements.ts';
import { facePicture } from '../../shared/face.ts';
import { slot } from '../slot.ts';
import { isBot } from './traders.ts';

const robot =
  '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round"><rect x="4" y="8" width="16" height="12" rx="4"/><path d="M9 8 8 4M15 8l1-4M9 13v2M15 13v2"/></svg>';

/** The avatar that a player has designed in the game. Undefined if there is none, or until it is loaded. */
export const chosenFace = slot((_handle: string): HTMLElement | undefined => undefined);

export function avaEl(handle: string | null, address?: string | null, classes = 'ava') {
  if (handle && isBot(handle)) return robotFace(classes);
  const face = (handle && chosenFace(handle)) || facePicture(handle, address, classes);
  face.className = classes;
  // Players may change their avatar while it is shown.
  if (handle) face.dataset.face = handle;
  return face;
}

function robotFace(classes: string) {
  const face = el('span', `${classes} botava`);
  face.innerHTML = robot;
  return face;
}

export function botTag() {
  const chip = el('span', 'botchip');
  chip.title = 'AI trader: plays along until more traders join';
  chip.role = 'img';
  chip.ariaLabel = 'AI trader';
  chip.innerHTML = robot;
  return chip;
}
