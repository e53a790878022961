import { ls, lss } from './device.ts';

export const SETTINGS_KEY = 'korl-city-set';

const defaults = {
  /** Notifications of messages, of events that concern the player, of chats, and of visitors in their hotel room. */
  nMsg: true,
  nNews: true,
  nChat: true,
  nRoom: true,
  /** Notifications make a sound. */
  nSnd: true,
  /** The device shows notifications while the game is in the background. */
  nSys: false,
  lang: 'en',
  /** On phones, a tap on a plot opens the panel. */
  autoMenu: true,
  gfx: 'auto' as 'auto' | 'low' | 'high',
  hints: true,
  /** For the phone game: sounds, vibration, landscape mode, battery saver. */
  snd: true,
  vib: true,
  land: false,
  eco: false,
};

export type ZezoSettings = typeof defaults;

/** The player's choices on this device, with defaults for all others. */
export function settings(): ZezoSettings {
  const stored = storedSettings();
  const chosen = Object.entries(defaults).map(([name, value]) => {
    const choice = stored[name];
    return [name, typeof choice === typeof value ? choice : value];
  });
  return Object.fromEntries(chosen);
}

/** Saves changed settings. Keeps all others, including those that only a newer version knows. */
export function saveSettings(changes: Partial<ZezoSettings>) {
  globalThis.zezoChoices = { ...storedSettings(), ...settings(), ...changes };
  lss(SETTINGS_KEY, globalThis.zezoChoices);
}

/** If the browser blocks its storage, settings last until the page is closed. */
function storedSettings(): Record<string, unknown> {
  return { ...(ls<object | null>(SETTINGS_KEY, null) ?? globalThis.zezoChoices) };
}
