/** Whether an address is a file of the game: its page, scripts, styles and pictures, and nothing that the city answers. */
export function isOwnFile(address: string) {
  const { origin, pathname } = new URL(address);
  return origin === location.origin && /^\/(vobblehall|assets|rampway|app)\//.test(pathname);
}
