/** The game's own address, whose links may be sent in the chat; empty when the city knows none. */
export function ownSite() {
  return SETTINGS.siteAddress && new URL(SETTINGS.siteAddress).host;
}
