import { once } from '../../define.ts';
import { pick, seededDice, shuffled } from '../founding/dice.ts';
import { aiPlayersOf } from './neighbours.ts';

/** AI players follow each other from the start. A few have very many followers. */
export const friendships = once(async (call) => {
  const dice = seededDice(2);
  const aiPlayers = shuffled(await aiPlayersOf(call), dice);
  const follows = new Map<string, { player: string; followed: string }>();
  for (const { id: player } of aiPlayers)
    for (let left = 2 + 30 * dice() ** 4; left > 0; left--) {
      const { id: followed } = pick(aiPlayers, () => dice() ** 2);
      if (followed !== player) follows.set(`${player} ${followed}`, { player, followed });
    }
  const since = { asked_at: call.now, accepted_at: call.now };
  await call.insert(
    'follows',
    [...follows.values()].map((follow) => ({ ...follow, ...since })),
  );
});
