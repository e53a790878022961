import { askEdge } from '../../shared/edge.ts';

/** The number of reports per page. Later errors mostly follow from the first ones. */
const MAX_REPORTS = 5;

/**
 * The error with its place in the game's code. Empty for errors of extensions and wallets, and for lost connections.
 */
function placeOf(error: unknown) {
  // Errors that the game throws itself are meant for the player.
  if (!(error instanceof Error) || error.name === 'Error' || error.message === 'Failed to fetch') return '';
  const own = error.stack?.split('\n').find((line) => line.includes(`${location.origin}/`));
  return own ? `${error} ${own.trim().replace(`${location.origin}/`, '')}` : '';
}

/** Reports errors to the operator. Features log them to the console, which only the player could read. */
export function install() {
  const told = new Set<string>();
  const { error: say } = console;

  function tell(what: string, error: unknown) {
    const place = placeOf(error);
    if (!place || told.has(place) || told.size === MAX_REPORTS) return;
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
