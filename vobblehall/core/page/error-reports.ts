import { askEdge } from '../../shared/edge.ts';

/** What follows the first ones comes of them. */
const MOST = 5;

/** An error with the place in the game's own code; nothing for those of extensions and wallets, and of a lost connection. */
function placeOf(error: unknown) {
  // What the game's own code throws is for its player, such as what the city refuses or that its server is away.
  if (!(error instanceof Error) || error.name === 'Error' || error.message === 'Failed to fetch') return '';
  const own = error.stack?.split('\n').find((line) => line.includes(`${location.origin}/`));
  return own ? `${error} ${own.trim().replace(`${location.origin}/`, '')}` : '';
}

/** Tells the operator what fails here. All features say so to the console, where only the player could read it. */
export function install() {
  const told = new Set<string>();
  const { error: say } = console;

  function tell(what: string, error: unknown) {
    const place = placeOf(error);
    if (!place || told.has(place) || told.size === MOST) return;
    told.add(place);
    askEdge('page-failed', { failure: `${what}: ${place}`.slice(0, 500) }).catch(() => {});
  }

  console.error = (...parts) => {
    say(...parts);
    tell(String(parts[0]), parts.at(-1));
  };
  addEventListener('error', ({ error }) => tell('Unforeseen', error));
  addEventListener('unhandledrejection', ({ reason }) => tell('Unforeseen', reason));
}
