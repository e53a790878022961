import type { EarnState } from '../../../../records/money/earning.ts';
import { verified } from '../../../core/player.ts';
import { showFailure, v3Head } from '../../../panel/kit.ts';
import { guestCard } from '../../../panel/own-empire.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showDaily } from './daily-reward.ts';
import { EARN, earnLoad, isFresh } from './earn-state.ts';
import { showFirstSteps } from './first-steps.ts';
import { showMoreWays } from './more-ways.ts';
import { earnPlaces, PLACES } from './places.ts';
import { showBoost } from './starter-boost.ts';

const RETRY_DELAY_MS = 15_000;

/** The time of the last failure, which delays the next attempt. */
let failedAt = 0;
/** Allows one request at a time. Two of them would discard each other's answers, and never stop. */
let isReading = false;

export function screen(body: HTMLElement) {
  v3Head(body, '🪙 Earn coins', 'Quick ways to grow your city every day');
  if (!verified()) return guestCard(body);
  const hasFailed = Date.now() - failedAt < RETRY_DELAY_MS;
  if (!isFresh() && !hasFailed) read();
  if (EARN.d) earnRender(body, EARN.d);
  else if (hasFailed) showFailure(body, 'Could not load. Nothing is lost.', read);
  else body.append(el('p', 'cnone', 'Loading…'));
}

function earnRender(body: HTMLElement, earn: EarnState) {
  for (const place of PLACES) {
    const part = el('div');
    try {
      earnPlaces[place]?.(part, earn);
      body.append(...part.childNodes);
    } catch (error) {
      console.error(`A section of the Earn screen could not be shown: ${place}`, error);
    }
  }
}

async function read() {
  if (isReading) return;
  isReading = true;
  failedAt = (await earnLoad()) ? 0 : Date.now();
  isReading = false;
  refreshScreen('earn');
}

export function install() {
  Object.assign(earnPlaces, {
    boost: showBoost,
    'daily reward': showDaily,
    'first steps': showFirstSteps,
    'more ways': showMoreWays,
  } satisfies typeof earnPlaces);
}
