import { dayOf } from '../../../../records/day.ts';
import { XP } from '../../../../records/players/experience.ts';
import { DAY, MINUTE } from '../../../../records/time.ts';
import { seededDice } from '../../../city/founding/dice.ts';
import { aiPlayersOf } from '../../../city/neighbours/neighbours.ts';
import { once } from '../../../define.ts';
import { chatter } from './talks.ts';

/** AI players have checked in on some days of the last month, and chatted last night. */
export const firstTalks = once(async (call) => {
  const dice = seededDice(1);
  const before = (time: number) => new Date(call.now.getTime() - time);
  const checkIns = (await aiPlayersOf(call)).flatMap(({ id }) => {
    const activity = dice() ** 2;
    const days = Array.from({ length: 30 }, (_, index) => dayOf(before((index + 1) * DAY)));
    return days
      .filter(() => dice() < activity)
      .map((occasion) => ({ player: id, source: 'check-in', occasion, xp: XP.checkIn }));
  });
  await call.insert('experience', checkIns);
  await call.all`update players set xp = sum from
    (select player, sum(xp) from experience group by player) earned where id = player`;
  // With this seed, the chat lasts until now and includes a message for newcomers.
  const evening = seededDice(12);
  for (let minutes = 600; minutes > 0; minutes -= 10)
    await chatter({ ...call, now: before(minutes * MINUTE) }, evening);
});
