import type { Quest, QuestBoard } from '../../../records/guide/quests.ts';
import { dateOf, gameWeek } from '../../../records/week.ts';
import { canBeReached, progressOf } from '../../city/earning/aims.ts';
import { paidGoals, payOnce } from '../../city/earning/paid-goals.ts';
import { reward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import {
  EXPLORE_LEVEL,
  exploreQuests,
  type Quest as Offer,
  questParts,
  weeklyQuests,
} from '../../content/goals/quests.ts';
import { measure, need, type Player, proc, type Reading, reads, text } from '../../define.ts';

/** The code of the bonus for all quests of a week. */
const ALL = 'all';

export async function boardOf(call: Reading, me: Player) {
  const empire = await empireOf(call, me);
  const { monday, ends } = gameWeek(call.now);
  const week = dateOf(monday);
  const paid = { weekly: await paidGoals(call, me, 'quest', week), once: await paidGoals(call, me, 'quest') };
  /** Leaves out quests that can't be completed yet. */
  async function show(offers: Offer[], coins: number, before: Map<string, Date>, since?: string) {
    const open = offers.filter((offer) => canBeReached(call, offer));
    const countFor = await progressOf(call, me, open, { empire, ...(since && { since }) });
    return open.map((offer): Quest => {
      const claimed = before.has(offer.code);
      const progress = claimed ? offer.goal : countFor(offer.event);
      return { ...offer, progress, reward: coins, claimed, done: !claimed && progress >= offer.goal };
    });
  }
  const coins = (level: number, part: number) => reward('quests', level, part);
  const board: QuestBoard = {
    wallet: empire.perks.wallet,
    weekly: await show(weeklyQuests, coins(empire.level, questParts.weekly), paid.weekly, week),
    bonus: coins(empire.level, questParts.weeklyBonus),
    bonus_claimed: paid.weekly.has(ALL),
    resets: ends.toISOString(),
    explore: await show(exploreQuests, coins(EXPLORE_LEVEL, questParts.explore), paid.once),
    badge: canBeReached(call, { event: 'explored', goal: 1 }),
  };
  return { board, week };
}

export async function readyQuests(call: Reading, me: Player) {
  const { board, week: day } = await boardOf(call, me);
  const { weekly, explore, bonus, bonus_claimed } = board;
  const ready = [...weekly, ...explore].filter(({ done }) => done);
  const isAllDone = weekly.length > 0 && weekly.every(({ claimed, done }) => claimed || done);
  return [
    ...ready.map((quest) => ({
      coins: quest.reward,
      code: quest.code,
      ...(weekly.includes(quest) && { day }),
    })),
    ...(isAllDone && !bonus_claimed
      ? [{ coins: bonus, code: ALL, day, follows: weekly.some(({ done }) => done) }]
      : []),
  ];
}

export const empire_quests = reads({}, async (call) => (await boardOf(call, await call.me())).board);

/** Pays for a quest, or the bonus for all quests of the week. */
export const empire_quest_claim = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const { board, week } = await boardOf(call, me);
  const { weekly, explore, bonus } = board;
  if (code === ALL) {
    need(weekly.length && weekly.every(({ claimed }) => claimed), 'quest_open');
    await payOnce(call, me, { source: 'quest', code, day: week }, bonus);
    return { reward: bonus };
  }
  const quest = [...weekly, ...explore].find((each) => each.code === code);
  need(quest, 'bad_quest');
  need(quest.done || quest.claimed, 'quest_open');
  await payOnce(
    call,
    me,
    { source: 'quest', code, ...(weekly.includes(quest) && { day: week }) },
    quest.reward,
  );
  return { reward: quest.reward };
});

export const questsExplored = measure({
  stateEvents: ['explored'],
  async readProgress(call, me) {
    const paid = await paidGoals(call, me, 'quest');
    const open = exploreQuests.filter((quest) => canBeReached(call, quest));
    return { explored: Number(open.length > 0 && open.every(({ code }) => paid.has(code))) };
  },
  most: (_call, canReach) => Number(exploreQuests.some(canReach)),
});
