/** Where the game's backend answers, and the key that the page names itself with. */
export const SB = SETTINGS.backend || location.origin;
export const KEY = SETTINGS.apiKey;

/** The picture of the city's coin. */
export const COIN = '/vobblehall/pictures/coin.webp';

/** What only our own server takes: another backend refuses arguments that it doesn't know. */
export function forOwnServer<Given extends object>(given: Given): Partial<Given> {
  return SB === location.origin ? given : {};
}

/** Where a request goes, in whichever form it was given. */
export function addressOf(request: RequestInfo | URL) {
  return request instanceof Request ? request.url : String(request);
}

/** The page's own address, where sign-ins and the links of our mails come back to. */
export function pageAddress() {
  const opened = location.origin !== 'null';
  return opened ? location.origin + location.pathname : `${SETTINGS.siteAddress}/vobblehall/`;
}
