import { marksOf } from '../core/news/news.ts';
import { handle } from '../core/player.ts';
import { ZEZO } from '../map/state.ts';
import { el } from '../shared/elements.ts';
import { questions } from '../shared/questions.ts';
import { everySecond } from './each-second.ts';
import { sayFailed } from './kit.ts';
import { refreshScreen } from './screens.ts';

interface Keeping {
  /** Milliseconds after which it is asked again; 0 to ask whenever the screen is built. */
  fresh?: number;
  /** It is asked again with the city, as the player's other devices change it, too. */
  withCity?: boolean;
  /** The open screen asks again by itself, as others change it meanwhile: at once when these views or signs do. */
  follows?: string[];
}

/** What is followed may also run out with time. */
const LONGEST = 60_000;

/** What the server last told for a screen, kept for a moment, and for the player who asked. */
export function answerFor<T>(
  screen: string,
  ask: () => Promise<T>,
  { fresh = 10_000, withCity = false, follows = [] }: Keeping = {},
) {
  let known: T | undefined;
  let hasFailed = false;
  let who: string | null = null;
  /** What the player had done, and been told, when it was asked. */
  let done = '';
  let at = 0;
  /** What it follows showed this when it was asked. */
  let marks: string | undefined;
  const newQuestion = questions();
  let isTelling = false;

  /** Asks now; what was known stays until the new answer has come. */
  async function read() {
    if (who !== handle()) keep(undefined);
    at = Date.now();
    done = doneSoFar();
    marks = nowShown();
    const { isLatest } = newQuestion();
    const answer = await ask().catch(() => undefined);
    // An older answer may come last.
    if (!isLatest()) return;
    const before = JSON.stringify([known, hasFailed]);
    hasFailed = answer === undefined;
    known = answer ?? known;
    if (JSON.stringify([known, hasFailed]) === before) return;
    isTelling = true;
    refreshScreen(screen);
    isTelling = false;
  }

  /** Keeps what came with an action, before the screen is built again. */
  function keep(answer: T | undefined) {
    newQuestion();
    known = answer;
    hasFailed = false;
    who = handle();
    at = Date.now();
    done = doneSoFar();
  }

  function nowShown() {
    return follows.length ? marksOf(...follows) : undefined;
  }

  function renew() {
    if (isTelling) return;
    const now = nowShown();
    const hasChanged = now !== undefined && now !== marks;
    const isOld = Date.now() - at >= (now ? LONGEST : fresh) || hasChanged || (withCity && at < ZEZO.at);
    if (who !== handle() || ((isOld || done !== doneSoFar()) && !document.hidden)) void read();
  }

  return {
    read,
    keep,
    /** What is known, for a screen that shows it at several places. It is asked anew where that is old. */
    now() {
      renew();
      return known;
    },
    /** Shows at once what the player has just done to it: the city is read again first, which may take seconds. */
    mark(change: (answer: T) => void) {
      // An answer from before doesn't know of it.
      void read();
      if (known !== undefined) change(known);
      refreshScreen(screen);
    },
    /** The player has changed it: the screen asks anew, now or when it is opened. */
    changed() {
      at = 0;
      refreshScreen(screen);
    },
    /** Fills a part of the screen with what is known, asks anew where that is old, and tells when it can't be read. */
    show(
      part: HTMLElement,
      fill: (answer: T) => void,
      waiting = 'Loading…',
      failure = 'This could not be loaded. Nothing is lost.',
    ) {
      if (follows.length) everySecond(part, renew);
      else renew();
      if (hasFailed) sayFailed(part, failure, read);
      if (known !== undefined) fill(known);
      else if (!hasFailed) part.append(el('p', 'cnone csoon', waiting));
    },
  };
}

/**
 * Much of what the server tells depends on the wallet that the player has linked, and on what they have done in the city.
 * Whatever they are told of what others have done there is to be seen, too.
 */
function doneSoFar() {
  return `${ZEZO.me?.wallet ?? ''} ${ZEZO.acts ?? 0} ${marksOf('mail')}`;
}
