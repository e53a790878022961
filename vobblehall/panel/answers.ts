import { versionsOf } from '../core/news/news.ts';
import { handle } from '../core/player.ts';
import { ZEZO } from '../map/state.ts';
import { requestOrder } from '../shared/request-order.ts';
import { everySecond } from './each-second.ts';
import { loadingLine, showFailure } from './kit.ts';
import { refreshScreen } from './screens.ts';

interface CacheOptions {
  /** Milliseconds until the next request. 0 sends one whenever the screen is built. */
  fresh?: number;
  /** Also sends a request after each load of the city, as the player's other devices may have changed it. */
  withCity?: boolean;
  /** Views and signs. While the screen is open, it updates itself when they change. */
  follows?: string[];
}

/** Milliseconds. Followed data expires as well, as it may also depend on the time. */
const MAX_AGE_MS = 60_000;

/** Caches the server's answer for a screen, and for the player who has requested it. */
export function cachedAnswer<T>(
  screen: string,
  ask: () => Promise<T>,
  { fresh = 10_000, withCity = false, follows = [] }: CacheOptions = {},
) {
  let cached: T | undefined;
  let hasFailed = false;
  let player: string | null = null;
  /** The `playerState` when this was requested. */
  let state = '';
  let at = 0;
  let versions: string | undefined;
  const newRequest = requestOrder();
  let isRefreshing = false;

  /** Sends a request. The old answer stays until the new one arrives. */
  async function read() {
    if (player !== handle()) set(undefined);
    at = Date.now();
    state = playerState();
    versions = currentVersions();
    const { isLatest } = newRequest();
    const answer = await ask().catch(() => undefined);
    // Answers may arrive out of order.
    if (!isLatest()) return;
    const before = JSON.stringify([cached, hasFailed]);
    hasFailed = answer === undefined;
    cached = answer ?? cached;
    if (JSON.stringify([cached, hasFailed]) === before) return;
    isRefreshing = true;
    refreshScreen(screen);
    isRefreshing = false;
  }

  /** Stores an answer that came with an action, before the screen is rebuilt. */
  function set(answer: T | undefined) {
    newRequest();
    cached = answer;
    hasFailed = false;
    player = handle();
    at = Date.now();
    state = playerState();
  }

  function currentVersions() {
    return follows.length ? versionsOf(...follows) : undefined;
  }

  function refreshIfStale() {
    if (isRefreshing) return;
    const current = currentVersions();
    const hasChanged = current !== undefined && current !== versions;
    const isOld =
      Date.now() - at >= (current ? MAX_AGE_MS : fresh) || hasChanged || (withCity && at < ZEZO.at);
    if (player !== handle() || ((isOld || state !== playerState()) && !document.hidden)) void read();
  }

  return {
    read,
    set,
    /** The cached answer, for screens that show it in several places. Sends a request if it is stale. */
    now() {
      refreshIfStale();
      return cached;
    },
    /** Shows a change by the player immediately, as the next load may take seconds. */
    update(change: (answer: T) => void) {
      // Answers that are already on their way don't include the change.
      void read();
      if (cached !== undefined) change(cached);
      refreshScreen(screen);
    },
    /** Call this after the player has changed it. The screen reloads now, or when it is opened. */
    changed() {
      at = 0;
      refreshScreen(screen);
    },
    /** Fills part of a screen with the cached answer. Sends a request if it is stale, and shows errors. */
    show(
      part: HTMLElement,
      fill: (answer: T) => void,
      waiting = 'Loading…',
      failure = 'This could not be loaded. Nothing is lost.',
    ) {
      if (follows.length) everySecond(part, refreshIfStale);
      else refreshIfStale();
      if (hasFailed) showFailure(part, failure, read);
      if (cached !== undefined) fill(cached);
      else if (!hasFailed) part.append(loadingLine(waiting));
    },
  };
}

/** Changes with the player's wallet, actions and mail, on which many answers depend. */
function playerState() {
  return `${ZEZO.me?.wallet ?? ''} ${ZEZO.acts ?? 0} ${versionsOf('mail')}`;
}
