import type { PublicSettings } from '../settings.ts';

/** What the page's scripts share. Each script is a bundle of its own, so this is their only meeting place. */
declare global {
  interface Window {
    /** The public settings, written into the page by the server. */
    readonly SETTINGS: PublicSettings;
  }
}
