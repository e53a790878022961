import type { BuildJob } from '../../../../records/building-time.ts';
import { slot } from '../../../core/slot.ts';
import { bqAt, bqLeft } from '../../../map/plots/building-jobs.ts';
import { ZEZO } from '../../../map/state.ts';
import { MOVES, type Move } from '../../../panel/best-move.ts';
import { el } from '../../../shared/elements.ts';
import { itemOf } from '../../land/building-rules.ts';
import { addToCard } from '../../land/card.ts';
import { showPlotFor } from '../../land/new-land/first-land.ts';
import { minutesLeft, timeLeft } from '../../land/time-left.ts';

/** Offers to finish the player's own building at once. The returned function is called with the seconds left. */
export const offerRush = slot(
  (_box: HTMLElement, _job: BuildJob): ((left: number) => void) | undefined => undefined,
);

const CLOSED_MEANWHILE = 'Closed while it is being upgraded: no rent until it is done.';

export function install() {
  addToCard('building time', (card, tile) => {
    const job = bqAt(tile);
    if (!job) return;
    const isUpgrade = job.kind === 'upgrade';
    const box = el('section', 'cbox');
    const title = el('b');
    const explanation = isUpgrade ? CLOSED_MEANWHILE : 'No rent until it is finished.';
    box.append(title, el('p', null, explanation));
    card.querySelector('header')?.after(box);
    const updatePrice = job.mine ? offerRush(box, job) : undefined;
    const show = () => {
      const left = bqLeft(job);
      title.textContent = `${isUpgrade ? '🔧 Upgrading' : '🏗️ Under construction'} · ${timeLeft(left)} left`;
      updatePrice?.(left);
    };
    show();
    const timer = setInterval(() => (box.isConnected ? show() : clearInterval(timer)), 1000);
  });
  MOVES['building site'] = { place: 200, find: watchSite };
}

function watchSite(): Move | undefined {
  const site = Object.values(ZEZO.map).find((tile) => bqAt(tile)?.mine);
  if (!site?.item || !site.job) return;
  return {
    icon: '🏗️',
    title: `Your ${itemOf(site.item).name} opens in ${minutesLeft(bqLeft(site.job))}`,
    text: 'Until then it earns nothing. Have a look at how it grows, or come back when it is open.',
    button: 'Show me',
    act: () => showPlotFor(site),
  };
}
