import { slot } from '../core/slot.ts';
import { zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { $ } from '../shared/elements.ts';
import { openPanel } from './phone-panel.ts';
import { scrollToScreen } from './scrolling/scroll-into-view.ts';
import { restorePosition } from './scrolling/scroll-position.ts';
import { resetOrder } from './stable-order.ts';

export type Screen = (body: HTMLElement) => void;

/** The screens of the side panel, by key. Has no prototype, as keys come from links and from the phone app. */
export const V3P: Record<string, Screen> = Object.create(null);

/** The key of the open screen. Unknown keys open Home. */
export function openScreen() {
  const key = ZEZO.tabv || 'emp';
  return key.startsWith('menu') || V3P[key] ? key : 'emp';
}

/** The screen from which the player came. Undefined if they came from the map. */
export const screenBefore = slot((): string | undefined => undefined);

/** Returns a function that reopens the place, such as the hotel, that the player left through a message. */
export const placeBefore = slot((): (() => void) | undefined => undefined);

/** Opens a screen, and the panel if it is closed. */
export function showScreen(key: string) {
  resetOrder();
  ZEZO.tabv = key;
  zezoPanel();
  openPanel();
  scrollToScreen();
}

/** Opens a previous screen where the player left it. */
export function returnToScreen(key: string) {
  showScreen(key);
  queueMicrotask(() => {
    const panel = $('cpanel');
    if (panel) restorePosition(panel, key);
  });
}

/** Rebuilds a screen, unless the player has left it. */
export function refreshScreen(key: string) {
  if (openScreen() === key) zezoPanel();
}
