import { ls, lss } from './device.ts';

export const SETTINGS_KEY = 'korl-city-set';

const defaults = {
  /**
   * Notices of private messages, of what others do that concerns the player, of talk on their map, and of visitors in
   * their hotel room.
   */
  nMsg: true,
  nNews: true,
  nChat: true,
  nRoom: true,
  /** Notices are heard. */
  nSnd: true,
  /** They come from the device too while the game is in the background. */
  nSys: false,
  lang: 'en',
  /** On phones a tapped plot brings up the panel. */
  autoMenu: true,
  gfx: 'auto' as 'auto' | 'low' | 'high',
  hints: true,
  /** The phone game's: tones, vibration, staying sideways, saving the battery. */
  snd: true,
  vib: true,
  land: false,
  eco: false,
};

/** What the player has chosen on this device. */
export type ZezoSettings = typeof defaults;

/** The player's choices, as they are now. */
export function settings(): ZezoSettings {
  const kept = record();
  const chosen = Object.entries(defaults).map(([name, value]) => {
    const choice = kept[name];
    return [name, typeof choice === typeof value ? choice : value];
  });
  return Object.fromEntries(chosen);
}

/** Keeps some choices and leaves the others, those of a later version too. */
export function keepSettings(changes: Partial<ZezoSettings>) {
  globalThis.zezoChoices = { ...record(), ...settings(), ...changes };
  lss(SETTINGS_KEY, globalThis.zezoChoices);
}

/** A browser that blocks its store keeps them until the page is closed. */
function record(): Record<string, unknown> {
  return { ...(ls<object | null>(SETTINGS_KEY, null) ?? globalThis.zezoChoices) };
}
