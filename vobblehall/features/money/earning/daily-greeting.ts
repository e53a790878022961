import { dayOf } from '../../../../records/day.ts';
import type { DailyReward } from '../../../../records/money/earning.ts';
import { verified } from '../../../core/player.ts';
import { zezoShow } from '../../../map/opening.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { renewCity } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { openScreen } from '../../../panel/screens.ts';
import { ls, lss } from '../../../shared/device.ts';
import { showUninvited } from '../../../shared/dialog.ts';
import { el } from '../../../shared/elements.ts';
import { greeted, whenAtRest } from '../../../shared/uninvited.ts';
import { claimDaily, dayStrip, STREAK_LOST } from './daily-reward.ts';
import { EARN, earnLoad, isFresh } from './earn-state.ts';

const SOON = 2500;
/** On the device: the day on which each of its players was last shown the reward. Earlier versions kept one for all. */
const SHOWN = 'korl-city-dpop';

let isTried = false;

/** Greets players with the reward that waits for them: once a day on each device. */
export function install() {
  zezoShow.after('daily reward', greet);
}

async function greet() {
  if (isTried) return;
  if (!verified()) return greeted('gifts');
  // Nobody knows yet who is a newcomer, and quick ones soon look like anybody else.
  if (!ZEZO.me) {
    setTimeout(greet, 200);
    return;
  }
  // They are on their way to the first plot.
  if (!ZEZO.me.tiles) return greeted('gifts');
  isTried = true;
  // The map shows the jobs around town from it, on every visit.
  await Promise.all([earnLoad(), new Promise((later) => setTimeout(later, SOON))]);
  // Whoever builds their first shop is in the middle of it.
  if (!ZEZO.me?.earned || isShown()) return greeted('gifts');
  greetAtRest(() => {
    // It may have been taken, or shown, meanwhile, or is what the player looks at.
    const daily = !isShown() && openScreen() !== 'earn' && dailyWaits();
    if (daily) offerDaily(daily);
    greeted('gifts');
  });
}

function isShown() {
  const shown = ls<string | Record<string, string>>(SHOWN, {});
  return (typeof shown === 'string' ? shown : shown[myKey()]) === dayOf(new Date());
}

function noteShown() {
  const shown = ls<string | Record<string, string>>(SHOWN, {});
  lss(SHOWN, { ...(typeof shown === 'object' && shown), [myKey()]: dayOf(new Date()) });
}

/**
 * Greets players once that interrupts nothing. By then, they may have taken the reward on another device, or come straight
 * from there.
 */
export function greetAtRest(greeting: () => void) {
  whenAtRest(async () => {
    if (isFresh()) return greeting();
    await renewCity(true);
    // The player may have begun something meanwhile, also where no answer came.
    if (await earnLoad()) greetAtRest(greeting);
    else whenAtRest(greeting);
  });
}

/** For a greeting that names the reward, too: there is no other one then. */
export async function readDaily() {
  await earnLoad();
  if (dailyWaits()) noteShown();
}

/** The reward that waits for the player today, as far as the page knows. */
export function dailyWaits() {
  const daily = EARN.d?.daily;
  return daily?.claimed === false ? daily : undefined;
}

export function offerDaily(daily: DailyReward) {
  noteShown();
  const dialog = el('dialog', 'cgreet');
  const title = el('h3', null, 'Daily login reward');
  dialog.ariaLabel = title.textContent;
  const { week, next, lost } = daily;
  const text = lost
    ? `${STREAK_LOST} Log in every day: day 7 is a big chest.`
    : `Day ${week} of 7. Log in every day for a bigger reward. Day 7 is a big chest.`;
  dialog.append(el('i', null, '🎁'), title, el('p', null, text), dayStrip(daily));
  const row = el('div', 'crow');
  const take = async (button: HTMLButtonElement) => {
    // Where that is refused, another device may have taken it.
    if (!(await claimDaily(button))) await earnLoad(true);
    if (!dailyWaits()) dialog.close();
  };
  v3Btn(row, `Claim ${coins(next)}`, take, 'coin');
  v3Btn(row, 'Later', () => dialog.close(), 'ghost');
  dialog.append(row);
  showUninvited(dialog);
}
