import { choiceOf } from '../../../panel/kit.ts';
import { pts } from '../../../shared/format.ts';

/** Lets the player choose a stake. Starts with the lowest. */
export function stakeChoice(stakes: readonly number[]) {
  let [chosen = 0] = stakes;
  const entries = stakes.map((stake) => [stake, stake < 10_000 ? pts(stake) : `${stake / 1_000}k`] as const);
  const choice = choiceOf('Stake', entries, chosen, (stake) => {
    chosen = stake;
  });
  choice.classList.add('cstake');
  return { choice, chosen: () => chosen };
}

let last: Promise<unknown> = Promise.resolve();

/** Queues games. After closing one, players may start another with the same stake, which must not count as a retry. */
export function playNext<T>(play: () => Promise<T>) {
  const played = last.then(play);
  last = played.catch(() => {});
  return played;
}
