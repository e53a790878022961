import { dayOf } from '../../../../records/day.ts';
import type { DailyReward } from '../../../../records/money/earning.ts';
import { verified } from '../../../core/player.ts';
import { zezoShow } from '../../../map/opening.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { reloadCity } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { ls, lss } from '../../../shared/device.ts';
import { showUninvited } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { markGreeted, whenAtRest } from '../../../shared/uninvited.ts';
import { claimDaily, dayStrip, STREAK_LOST } from './daily-reward.ts';
import { EARN, earnLoad, isFresh } from './earn-state.ts';

const DELAY_MS = 2500;
/** The device stores for each player on which day they last saw the reward. Older versions stored a single day. */
const STORAGE_KEY = 'korl-city-dpop';

let isTried = false;

/** Offers the daily reward in a dialog, once a day on each device. */
export function install() {
  zezoShow.after('daily reward', greet);
}

async function greet() {
  if (isTried) return;
  if (!verified()) return markGreeted('gifts');
  // Waits for the player's record, which tells who is new. Polls quickly, as fast players soon don't look new any more.
  if (!ZEZO.me) {
    setTimeout(greet, 200);
    return;
  }
  // New players are led to their first plot.
  if (!ZEZO.me.tiles) return markGreeted('gifts');
  isTried = true;
  // Loaded on every visit, as the map needs the tasks.
  await Promise.all([earnLoad(), new Promise((later) => setTimeout(later, DELAY_MS))]);
  // Players without any rent yet are busy with their first shop.
  if (!ZEZO.me?.earned || isShown()) return markGreeted('gifts');
  greetWhenIdle(() => {
    // The reward may have been taken or shown meanwhile, or the player is looking at it.
    const daily = !isShown() && openScreen() !== 'earn' && dailyWaits();
    if (daily) offerDaily(daily);
    markGreeted('gifts');
  });
}

function isShown() {
  const stored = ls<string | Record<string, string>>(STORAGE_KEY, {});
  return (typeof stored === 'string' ? stored : stored[myKey()]) === dayOf(new Date());
}

function markShown() {
  const stored = ls<string | Record<string, string>>(STORAGE_KEY, {});
  lss(STORAGE_KEY, { ...(typeof stored === 'object' && stored), [myKey()]: dayOf(new Date()) });
}

/**
 * Runs a greeting when it doesn't interrupt the player. Reloads an old answer first, as the reward may have been taken
 * on another device.
 */
export function greetWhenIdle(greeting: () => void) {
  whenAtRest(async () => {
    if (isFresh()) return greeting();
    await reloadCity(true);
    // The player may have started something during the request, also if that has failed.
    if (await earnLoad()) greetWhenIdle(greeting);
    else whenAtRest(greeting);
  });
}

/** Loads the reward for another greeting that includes it. The dialog then isn't shown. */
export async function readDaily() {
  await earnLoad();
  if (dailyWaits()) markShown();
}

/** Returns today's reward if it hasn't been taken. */
export function dailyWaits() {
  const daily = EARN.d?.daily;
  return daily?.claimed === false ? daily : undefined;
}

export function offerDaily(daily: DailyReward) {
  markShown();
  const dialog = el('dialog', 'cgreet');
  const title = el('h3', null, 'Daily login reward');
  dialog.ariaLabel = title.textContent;
  const { week, next, lost } = daily;
  const text = lost
    ? `${STREAK_LOST} Log in every day: day 7 is a big chest.`
    : `Day ${week} of 7. Log in every day for a bigger reward. Day 7 is a big chest.`;
  dialog.append(el('i', null, '🎁'), title, el('p', null, text), dayStrip(daily));
  const row = el('div', 'crow');
  const claim = async (button: HTMLButtonElement) => {
    // If the claim is refused, another device may have taken the reward.
    if (!(await claimDaily(button))) await earnLoad(true);
    if (!dailyWaits()) dialog.close();
  };
  v3Btn(row, `Claim ${coins(next)}`, claim, 'coin');
  v3Btn(row, 'Later', () => dialog.close(), 'ghost');
  dialog.append(row);
  showUninvited(dialog);
}
