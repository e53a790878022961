import { callEdgeFunction } from '../../shared/edge.ts';

/** The number of reports per page. Later errors mostly follow from the first ones. */
const MAX_REPORTS = 5;

/**
 * The error with its place in the game's code. Empty for errors of extensions and wallets, and for lost connections.
 */
function placeOf(error: unknown) {
  // Errors that the game throws itself are meant for the player.
  if (!(error instanceof Error) || error.name === 'Error' || error.message === 'Failed to fetch') return '';
  const frame = error.stack?.split('\n').find((line) => line.includes(`${location.origin}/`));
  return frame ? `${error} ${frame.trim().replace(`${location.origin}/`, '')}` : '';
}

/** Reports errors to the operator. Features log them to the console, which only the player could read. */
export function install() {
  const reported = new Set<string>();
  const { error: logError } = console;

  function report(kind: string, error: unknown) {
    const place = placeOf(error);
    if (!place || reported.has(place) || reported.size === MAX_REPORTS) return;
    reported.add(place);
    callEdgeFunction('page-failed', { failure: `${kind}: ${place}`.slice(0, 500) }).catch(() => {});
  }

  console.error = (...parts) => {
    logError(...parts);
    report(String(parts[0]), parts.at(-1));
  };
  addEventListener('error', ({ error }) => report('unforeseen', error));
  addEventListener('unhandledrejection', ({ reason }) => report('unforeseen', reason));
}
