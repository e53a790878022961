import { slot } from '../core/slot.ts';
import { type Plot, ZEZO } from './state.ts';

declare module './state.ts' {
  interface City {
    /** Whose profile the panel shows next. */
    profileOf?: string;
  }
}

/** Draws the shown map once, now. */
export const zezoDraw = slot(() => {});

/** Draws sky and weather over a map that slides by as a picture. */
export const drawSky = slot(() => {});

/** Builds the panel beside the map again. */
export const zezoPanel = slot(() => {});

/** Whether that panel has a screen of this key. */
export const hasScreen = slot((_key: string) => false);

/** Opens a player's profile in that panel. */
export const v5ShowProfile = slot((handle: string) => {
  ZEZO.profileOf = handle;
  ZEZO.tabv = 'profile';
  zezoPanel();
});

/** Something else stands on a plot: pictures that hold the standing city are painted anew. */
export const standingChanged = slot(() => {});

/** The player has changed something on these plots, which the next frame shows, however much else has to be painted. */
export const justBuilt = slot((_plots: readonly Plot[]) => {});

/** Builds the card of the selected plot again. */
export const tileCard = slot(() => {});

/** The map goes into full screen, or comes out of it. */
export const mob7 = slot((_on: boolean) => {});

/** Somebody has asked for a screen of the panel, or for the card of a plot there: it may have to come in for that. */
export const panelAsked = slot((_what: 'card' | 'screen') => {});

/** Opens what an entry of the city's menu leads to. */
export const cgGo = slot((_target: string) => {});

/** Goes to another world, at once or with a flight. */
export const v5World = slot((_world: number, _quick?: boolean) => {});

/** For whoever shows a place of the main city: from another world the way leads there first. */
export function toTheCity() {
  if (ZEZO.world) v5World(0, true);
}

/** Opens the list of all worlds, or closes it. */
export const zezoMaps = slot(() => {});

/** The player is in another world now, and its first look is on the way. */
export const worldArrived = slot(() => {});
