import type { EarnState } from '../../../../records/earning/earning.ts';
import { verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { MOVES } from '../../../panel/best-move.ts';
import { sayFailed, v3Head } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { guestCard } from '../../../panel/own-empire.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showDaily } from './daily-reward.ts';
import { earnMoves } from './earn-moves.ts';
import { EARN, earnLoad, isFresh } from './earn-state.ts';
import { showFirstSteps } from './first-steps.ts';
import { showMoreWays } from './more-ways.ts';
import { showBoost } from './starter-boost.ts';

/** Fills one place of the panel. What it adds is shown once all of it is there. */
type Fill = (part: HTMLElement, earn: EarnState) => void;

/** The panel from top to bottom: first what can be taken now. */
const PLACES = [
  'boost',
  'daily reward',
  'trading',
  'tasks',
  'first steps',
  'more ways',
  'map income',
  'map awards',
  'wallet bonus',
  'savings',
] as const;

/** A way to earn fills its place, or leaves nothing there: `earnPlaces.tasks = (part, earn) => …`. */
export const earnPlaces: Partial<Record<(typeof PLACES)[number], Fill>> = {};

const PATIENCE = 15_000;

/** When the server last couldn't tell: it isn't asked again at once, without end. */
let failedAt = 0;
/** Only the latest answer counts: two questions that each lead to the next would never come to an end. */
let isReading = false;

export function earnPanel(body: HTMLElement) {
  v3Head(body, '🪙 Earn coins', 'Quick ways to grow your city every day');
  if (!verified()) return guestCard(body);
  const hasFailed = Date.now() - failedAt < PATIENCE;
  if (!isFresh() && !hasFailed) read();
  if (EARN.d) earnRender(body, EARN.d);
  else if (hasFailed) sayFailed(body, 'Could not load. Nothing is lost.', read);
  else body.append(el('p', 'cnone', 'Loading…'));
}

function earnRender(body: HTMLElement, earn: EarnState) {
  for (const place of PLACES) {
    const part = el('div');
    try {
      earnPlaces[place]?.(part, earn);
      body.append(...part.childNodes);
    } catch (error) {
      console.error(`The Earn panel goes without ${place}`, error);
    }
  }
}

async function read() {
  if (isReading) return;
  isReading = true;
  failedAt = (await earnLoad(true)) ? 0 : Date.now();
  isReading = false;
  refreshScreen('earn');
}

export function install() {
  Object.assign(CERR, {
    daily_done: "You already claimed today's reward. Come back tomorrow!",
    bad_step: 'Unknown step.',
    step_open: 'Finish that step first.',
    step_paid: 'You already have the coins for that step.',
  });
  CG_IT.earn = {
    icon: '🪙',
    title: 'Daily reward',
    subtitle: 'Free coins, tasks and the starter route',
    words: 'daily reward coins free',
    groups: { earn: 80 },
  };
  V3P.earn = earnPanel;
  Object.assign(earnPlaces, {
    boost: showBoost,
    'daily reward': showDaily,
    'first steps': showFirstSteps,
    'more ways': showMoreWays,
  } satisfies typeof earnPlaces);
  // Links from the platform's wallet open it.
  if (new URLSearchParams(location.search).get('tab') === 'earn') ZEZO.tabv = 'earn';
  Object.assign(MOVES, earnMoves);
}
