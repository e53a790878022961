/** Returns the game's own host, whose links are allowed in the chat. Empty if it isn't set. */
export function ownSite() {
  return SETTINGS.siteAddress && new URL(SETTINGS.siteAddress).host;
}
