import { slot } from '../core/slot.ts';
import { zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { $ } from '../shared/elements.ts';
import { findAnew } from './as-found.ts';
import { callPanel } from './phone-panel.ts';
import { bringUpBody } from './scrolling/in-sight.ts';
import { returnToPlace } from './scrolling/keep-place.ts';

/** Fills the body of the side panel. */
export type Screen = (body: HTMLElement) => void;

/**
 * The side panel's screens by their keys, open to guests too; what belongs to the player's empire stands behind
 * `ownEmpire`. Keys come from links and from the phone app, so nothing is inherited here.
 */
export const V3P: Record<string, Screen> = Object.create(null);

/** The key of the screen that the panel shows. What nobody knows leads home. */
export function openScreen() {
  const key = ZEZO.tabv || 'emp';
  return key.startsWith('menu') || V3P[key] ? key : 'emp';
}

/** The screen through which the player came to this one, unless that was the map. */
export const screenBefore = slot((): string | undefined => undefined);

/** The way back to the place out of which a message led the player to this screen, such as the hotel. */
export const placeBefore = slot((): (() => void) | undefined => undefined);

/** Opens a screen, for which the panel comes in where it waits. */
export function showScreen(key: string) {
  findAnew();
  ZEZO.tabv = key;
  zezoPanel();
  callPanel();
  bringUpBody();
}

/** Opens a screen again to which the player goes back, where they left it. */
export function returnToScreen(key: string) {
  showScreen(key);
  queueMicrotask(() => {
    const panel = $('cpanel');
    if (panel) returnToPlace(panel, key);
  });
}

/** Builds a screen again when its data has come, unless the player has left it. */
export function refreshScreen(key: string) {
  if (openScreen() === key) zezoPanel();
}
