import { handle } from '../core/player.ts';
import { ZEZO } from '../map/state.ts';
import { el } from '../shared/elements.ts';
import { sayFailed } from './kit.ts';
import { refreshScreen } from './screens.ts';

interface Keeping {
  /** Milliseconds after which it is asked again. */
  fresh?: number;
  /** It is asked again with the city, which is read after whatever the player does. */
  withCity?: boolean;
}

/** What the server last told for a screen, kept for a moment, and for the player who asked. */
export function answerFor<T>(
  screen: string,
  ask: () => Promise<T>,
  { fresh = 15_000, withCity = false }: Keeping = {},
) {
  let known: { answer?: T; who: string | null; at: number; failed?: boolean } = { who: null, at: 0 };
  let latest = 0;

  /** Asks now; what was known stays until the new answer has come. */
  async function read() {
    const who = handle();
    const asked = ++latest;
    known = { ...(known.who === who && known), who, at: Date.now(), failed: false };
    const answer = await ask().catch(() => undefined);
    // An older answer may come last.
    if (asked !== latest) return;
    known = answer === undefined ? { ...known, failed: true } : { answer, who, at: Date.now() };
    refreshScreen(screen);
  }

  return {
    read,
    /** Keeps what came with an action, before the screen is built again. */
    keep(answer: T) {
      latest++;
      known = { answer, who: handle(), at: Date.now() };
    },
    /** Fills a part of the screen with what is known, asks anew where that is old, and tells when it can't be read. */
    show(
      part: HTMLElement,
      fill: (answer: T) => void,
      waiting: string,
      failure = 'This could not be loaded. Nothing is lost.',
    ) {
      const isOld = Date.now() - known.at > fresh || (withCity && known.at < ZEZO.at);
      if (isOld || known.who !== handle()) void read();
      if (known.answer !== undefined) return fill(known.answer);
      if (!known.failed) return void part.append(el('p', 'cnone', waiting));
      sayFailed(part, failure, read);
    },
  };
}
