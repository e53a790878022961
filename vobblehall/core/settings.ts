import { keepSettings, SETTINGS_KEY, settings, type ZezoSettings } from '../shared/settings.ts';
import { slot } from './slot.ts';

/** Puts the player's choices into effect: at the start, and whenever one has changed, in another tab too. */
export const applySettings = slot(() => {});

/** Keeps what the player has just chosen. It counts at once. */
export function choose(changes: Partial<ZezoSettings>) {
  keepSettings(changes);
  applySettings();
}

/** Comes after the features that choices rule. */
export function install() {
  globalThis.__zezoSet = settings;
  window.addEventListener('storage', ({ key }) => {
    if (key === SETTINGS_KEY) applySettings();
  });
  applySettings();
}
