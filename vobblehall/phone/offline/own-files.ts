/** Whether an address belongs to a file of the game, not to an answer of the city. */
export function isOwnFile(address: string) {
  const { origin, pathname } = new URL(address);
  return origin === location.origin && /^\/(vobblehall|assets|rampway|app)\//.test(pathname);
}
