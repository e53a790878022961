import { handle } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { sayFailed } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

const FRESH = 15_000;

/** What the server last told for a screen, kept for a moment, and for the player who asked. */
export function answerFor<T>(screen: string, ask: () => Promise<T>, fresh = FRESH) {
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
    /** Fills a part of the screen with what is known, asks anew where that is old, and tells when it can't be read. */
    show(part: HTMLElement, fill: (answer: T) => void, waiting: string) {
      // Whatever the player does has the city read again, and may have brought a goal nearer.
      if (known.who !== handle() || known.at < ZEZO.at || Date.now() - known.at > fresh) void read();
      if (known.answer !== undefined) return fill(known.answer);
      if (!known.failed) return void part.append(el('p', 'cnone', waiting));
      sayFailed(part, 'This could not be loaded. Nothing is lost.', read);
    },
  };
}
