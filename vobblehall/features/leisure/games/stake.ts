import { choiceOf } from '../../../panel/kit.ts';
import { pts } from '../../../shared/format.ts';

/** Lets the player choose what to stake; the least at first. */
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

/** Somebody may leave a game before its answer has come, and play again for as much: that is another one. */
export function playNext<T>(play: () => Promise<T>) {
  const played = last.then(play);
  last = played.catch(() => {});
  return played;
}
