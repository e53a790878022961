import type { SeasonState } from '../../../../records/contests/season.ts';
import { el } from '../../../shared/elements.ts';
import { pts, v3s } from '../../../shared/format.ts';

export function levelTrack(box: HTMLElement, { level, levels, free, vipc, vip: isVip }: SeasonState) {
  const track = el('ol', 'clevels30');
  for (const { n, coins, vip } of levels) {
    const step = el('li', n === level + 1 ? 'next' : null);
    step.append(
      el('b', null, n),
      rewardCell(coins, free.includes(n), n <= level),
      rewardCell(vip, vipc.includes(n), n <= level && isVip, '👑 '),
    );
    track.append(step);
  }
  box.append(el('small', null, 'Coins for everybody, and 👑 for VIP members'), track);
}

function rewardCell(coins: number, isCollected: boolean, isReached: boolean, mark = '') {
  const amount = coins < 10_000 ? pts(coins) : v3s(coins);
  const [look, state] = isCollected
    ? ['got', 'Collected']
    : isReached
      ? ['ready', 'Ready to collect']
      : ['locked', 'Not reached yet'];
  const cell = el('span', look, `${isCollected ? '✓ ' : mark}${amount}`);
  cell.title = `${state}: ${pts(coins)} coins`;
  return cell;
}
