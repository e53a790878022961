import {
  type DailyClaim,
  type DailyReward,
  dailyRewards,
  type EarnState,
  streakBonus,
} from '../../../../records/money/earning.ts';
import { percent } from '../../../../records/text.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { nextTime } from '../../../shared/next-time.ts';
import { doStep } from '../../guide/go-to-step.ts';
import { EARN, earnAct } from './earn-state.ts';

export const STREAK_LOST = 'You missed a day, so your streak starts again.';

export function showDaily(part: HTMLElement, { daily }: EarnState) {
  const { claimed, streak, next, lost } = daily;
  const box = v3Box(part, '🎁 Daily reward');
  if (streak) box.append(el('small', null, claimed ? `Day ${streak} claimed` : `Streak: day ${streak}`));
  box.append(dayStrip(daily));
  if (claimed) {
    const text = `Come back ${nextTime()} for day ${streak + 1}. Miss a day and the streak starts again. Every full week adds +${percent(streakBonus.week)} (max +${percent(streakBonus.week * streakBonus.mostWeeks)}).`;
    box.append(el('p', null, text));
    return;
  }
  if (lost) box.append(el('p', null, STREAK_LOST));
  const claim = (button: HTMLButtonElement) => doStep('claimDailyReward', () => claimDaily(button));
  v3Btn(box, `Claim ${coins(next)}`, claim, 'coin');
}

/** Shows the seven days of the streak with their rewards, including the bonus for full weeks. */
export function dayStrip({ week, claimed, next }: DailyReward) {
  const strip = el('ol', 'cgifts');
  const added = next / (dailyRewards[claimed ? week % 7 : week - 1] ?? next);
  for (const [index, plain] of dailyRewards.entries()) {
    const day = index + 1;
    const isTaken = day < week || (day === week && claimed);
    const cell = el('li', isTaken ? 'got' : day === week ? 'on' : null);
    cell.append(
      el('small', null, day === 7 ? '🧰 Day 7' : `Day ${day}`),
      el('b', null, `${Number(((plain * added) / 1000).toFixed(2))}k`),
    );
    strip.append(cell);
  }
  return strip;
}

export async function claimDaily(button: HTMLButtonElement) {
  sfx('cash');
  const onSuccess = ({ amount, streak }: DailyClaim) => {
    // A greeting may open before the next answer arrives.
    if (EARN.d) EARN.d.daily.claimed = true;
    return `🎁 +${pts(amount)} coins · day ${streak} streak`;
  };
  const claim = await earnAct('empire_daily_claim', {}, onSuccess, button);
  if (claim) confetti();
  return claim;
}
