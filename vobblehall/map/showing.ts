import { slot } from '../core/slot.ts';
import { type Plot, ZEZO } from './state.ts';

declare module './state.ts' {
  interface City {
    /** The player whose profile the panel shows next. */
    profileOf?: string;
  }
}

/** Draws the current map once, immediately. */
export const zezoDraw = slot(() => {});

/** Draws sky and weather over a map that is shifted as a picture. */
export const drawSky = slot(() => {});

/** Rebuilds the panel beside the map. */
export const zezoPanel = slot(() => {});

export const hasScreen = slot((_key: string) => false);

export const v5ShowProfile = slot((handle: string) => {
  ZEZO.profileOf = handle;
  ZEZO.tabv = 'profile';
  zezoPanel();
});

/** Runs when buildings have changed, so that cached pictures of them are repainted. */
export const buildingsChanged = slot(() => {});

/** Runs when the player has changed these plots. The next frame shows them, even if other painting has to wait. */
export const justBuilt = slot((_plots: readonly Plot[]) => {});

/** Rebuilds the card of the selected plot. */
export const tileCard = slot(() => {});

/** Runs when the map enters or leaves full screen. */
export const mob7 = slot((_on: boolean) => {});

/** Runs when the player asks for a screen of the panel, or for the card of a plot, so that it comes into view. */
export const panelRequested = slot((_what: 'card' | 'screen') => {});

/** Opens what an entry of the city's menu leads to. */
export const cgGo = slot((_target: string) => {});

/** Goes to another world, with a flight unless `_quick`. */
export const v5World = slot((_world: number, _quick?: boolean) => {});

/** Call this before showing a place in the main city. */
export function returnToCity() {
  if (ZEZO.world) v5World(0, true);
}

/** Opens or closes the list of worlds. */
export const zezoMaps = slot(() => {});

/** Runs when the player has arrived in another world, before its first frame. */
export const worldArrived = slot(() => {});
