import type { PublicSettings } from '../settings.ts';

/** What the page's scripts share. Each script is a bundle of its own, so this is their only meeting place. */
declare global {
  /** The public settings, written into the page by the server. */
  var SETTINGS: PublicSettings;
  /** The sheet of item pictures: each item code's cell. */
  var ITM: { cols: number; rows: number; i: Record<string, number> };
  /** The plain icon of each item that the backend has named so far. */
  var ITEMO: Record<string, string>;
}
