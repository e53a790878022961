import type { SeasonState } from '../../../../records/contests/season.ts';
import { el } from '../../../shared/elements.ts';
import { pts, v3s } from '../../../shared/format.ts';

/** Shows the season's levels, with the rewards for all players and for VIP members. */
export function levelTrack(box: HTMLElement, { level, levels, free, vipc, vip: isVip }: SeasonState) {
  const track = el('table', 'clevels30');
  const head = el('tr');
  head.append(...['Lv', 'Free', '👑 VIP'].map((text) => el('th', null, text)));
  track.append(head);
  for (const { n, coins, vip } of levels) {
    const row = el('tr', n === level + 1 ? 'next' : null);
    row.append(
      el('th', null, n),
      rewardCell(coins, free.includes(n), n <= level),
      rewardCell(vip, vipc.includes(n), n <= level && isVip),
    );
    track.append(row);
  }
  box.append(track);
}

/** Collected, ready to be collected, or not reached yet. */
function rewardCell(coins: number, isCollected: boolean, isReached: boolean) {
  const amount = coins < 10_000 ? pts(coins) : v3s(coins);
  const [look, state] = isCollected
    ? ['got', 'Collected']
    : isReached
      ? ['ready', 'Ready to collect']
      : ['locked', 'Not reached yet'];
  const cell = el('td');
  const reward = el('span', look, `${isCollected ? '✓ ' : ''}${amount}`);
  reward.title = `${state}: ${pts(coins)} coins`;
  cell.append(reward);
  return cell;
}
