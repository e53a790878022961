import type { MyZezoCity } from '../../../../records/my-zezo/city.ts';
import { verified } from '../../../core/player.ts';
import { slot } from '../../../core/slot.ts';

export const MY_ZEZO = 7;

/** The small cities on the page, and what the player builds with. */
export const MC = {
  /** The player's own city, as the server last told of it, with what they have changed since; null until it was read. */
  me: null as MyZezoCity | null,
  /** Somebody else's city, while that one is on screen. */
  view: null as MyZezoCity | null,
  tool: 'place' as 'place' | 'turn' | 'erase',
  /** The code of what is built, and where it faces. */
  pick: 'ck_cottage',
  rot: 0,
  /** Whether all that the player has built is on the server. */
  save: 'none' as 'none' | 'saving' | 'saved' | 'failed',
};

/** The city on screen. */
export function mcCur() {
  return MC.view ?? MC.me;
}

/** Whether the player can build in the city on screen. */
export function mcMine() {
  return !MC.view && verified();
}

/** Another tool is in the player's hand, or another building: panel and map tell so. */
export const toolChanged = slot(() => {});

/** The player has built something, or it was saved: the panel writes it into its lines, without being built again. */
export const cityTold = slot(() => {});
