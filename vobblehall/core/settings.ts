import { SETTINGS_KEY, saveSettings, settings, type ZezoSettings } from '../shared/settings.ts';
import { slot } from './slot.ts';

/** Applies the player's settings: at the start, and after each change, also in another tab. */
export const applySettings = slot(() => {});

export function choose(changes: Partial<ZezoSettings>) {
  saveSettings(changes);
  applySettings();
}

/** Starts after the features that depend on settings. */
export function install() {
  globalThis.__zezoSet = settings;
  window.addEventListener('storage', ({ key }) => {
    if (key === SETTINGS_KEY) applySettings();
  });
  applySettings();
}
