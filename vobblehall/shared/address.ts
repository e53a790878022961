/** The backend's address, and the public key that the page sends with each request. */
export const SB = SETTINGS.backend || location.origin;
export const KEY = SETTINGS.apiKey;

export const COIN = '/vobblehall/pictures/coin.webp';

/** Drops arguments that only our own server knows. Other backends would refuse them. */
export function forOwnServer<Given extends object>(options: Given): Partial<Given> {
  return SB === location.origin ? options : {};
}

export function addressOf(request: RequestInfo | URL) {
  return request instanceof Request ? request.url : String(request);
}

/** The page's address, to which sign-ins and links in mails lead back. */
export function pageAddress() {
  const opened = location.origin !== 'null';
  return opened ? location.origin + location.pathname : `${SETTINGS.siteAddress}/vobblehall/`;
}
