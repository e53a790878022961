/** Where the game's backend answers, and the key that the page names itself with. */
export const SB = SETTINGS.backend || location.origin;
export const KEY = SETTINGS.apiKey;
