import { WEEK } from '../../../../records/time.ts';
import { claimsOpen, startOfWeek } from '../../../../records/week.ts';
import { pzBar } from '../../../core/page/page-calls.ts';
import { pricesChanged } from '../../../core/page/prices.ts';
import { showScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $ } from '../../../shared/elements.ts';
import { dur } from '../../../shared/format.ts';
import { winsAvax } from '../../../shared/real.ts';
import { eventSources } from '../../home-screen/happenings.ts';
import { type Pot, pzAvax, pzPot, pzUsd } from './pot.ts';

/** Seconds until winners can next claim their prizes. */
export function pzSatLeft(now = cityNow()) {
  const monday = startOfWeek(new Date(now));
  const next = claimsOpen(monday).getTime();
  const day = next > now ? next : claimsOpen(new Date(monday.getTime() + WEEK)).getTime();
  return 60 * Math.ceil((day - now) / 60_000);
}

function potText({ wei, opened }: Pot) {
  return `${opened ? '' : '≈ '}${amountOf(wei)}`;
}

function amountOf(wei: bigint) {
  return pzUsd(wei) || `${pzAvax(wei)} AVAX`;
}

let isStripPressed = false;

/** Whether the player has just pressed the strip above the map, which leads to the prizes. */
export function isFromStrip() {
  const was = isStripPressed;
  isStripPressed = false;
  return was;
}

/** Shows the pot and the time left. The strip above the map repeats them. */
export function install() {
  document.querySelector('.prize')?.addEventListener('click', () => {
    isStripPressed = true;
  });
  pzBar.after('prize bar', show);
  // Dollars are shown once there is a price.
  pricesChanged.after('prize bar', show);
  if (!winsAvax()) return;
  eventSources.prizes = () => [
    {
      icon: '🏆',
      title: 'Weekly prize day',
      line: () => `In ${dur(pzSatLeft())} · the top 3 of the weekly race win AVAX`,
      go: { text: 'Ranking', press: () => showScreen('top') },
    },
  ];
}

async function show() {
  $('pzbcd')?.replaceChildren(dur(pzSatLeft()));
  const pot = await pzPot().catch(() => undefined);
  $('pzbpot')?.replaceChildren(pot ? potText(pot) : pot === null ? 'Coming soon' : '–');
  // Other features mark places for the amount of each share.
  for (const element of document.querySelectorAll<HTMLElement>('[data-share]'))
    element.textContent = pot ? amountOf((pot.wei * BigInt(element.dataset.share ?? 0)) / 100n) : '';
}
