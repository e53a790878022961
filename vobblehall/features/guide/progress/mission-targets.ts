import { toast } from '../../../core/message.ts';
import { cgGo } from '../../../map/showing.ts';
import { findNextPlot, showPlotFor } from '../../land/new-land/first-land.ts';
import { bestUpgrade } from '../../land/next-upgrade.ts';
import { goToStep } from '../go-to-step.ts';

/** Where to do a mission: a menu key, with the part of its screen, or a function that opens a place on the map. */
type MissionTarget = [icon: string, leads: string | (() => void), more?: { event?: string; hint?: string }];

const HOME: MissionTarget = ['🎯', 'emp'];
const missionTargets = new Map<string, MissionTarget>(
  Object.entries({
    collect: ['💰', 'emp', { hint: 'Collect your rent on Home.' }],
    earn: ['💰', 'emp', { hint: 'Collect your rent on Home, and once more later.' }],
    bell: ['🔔', 'nyse', { event: 'ringBell' }],
    daily: ['🎁', 'earn', { event: 'claimDailyReward' }],
    build: ['🏗️', 'build'],
    land: ['📍', () => findNextPlot()],
    upgrade: ['⬆️', findShop],
    like: ['❤️', 'hall', { event: 'likeCity' }],
    style: ['🧍', 'look'],
    bet: ['🏟️', 'game'],
    eat: ['🍽️', 'food'],
    fish: ['🎣', 'fish'],
    task: ['📦', 'earn', { event: 'finishTask' }],
    coin: ['🪙', 'coin'],
    work: ['💼', 'jobs'],
    golf: ['⛳', 'golf'],
    wheel: ['🎰', 'arcade'],
    park: ['🎢', 'parks'],
    hotel: ['🏨', 'hotel'],
    chat: ['💬', 'soc'],
    beach: ['🏖️', 'beach'],
    rest: ['🛏️', 'emp', { event: 'rest', hint: 'Your needs are on Home: sleep, shower or play.' }],
  } satisfies Record<string, MissionTarget>) as [string, MissionTarget][],
);

export function iconOf(mission: string) {
  return (missionTargets.get(mission) ?? HOME)[0];
}

export function v4Go(mission: string) {
  const [, leads, { event, hint } = {}] = missionTargets.get(mission) ?? HOME;
  if (typeof leads === 'function') return leads();
  goToStep(leads, event);
  if (hint) toast(hint);
}

/** Shows the business with the most profitable upgrade. */
function findShop() {
  const best = bestUpgrade();
  if (best) showPlotFor(best.tile);
  else cgGo('emp');
  toast('Tap one of your businesses on the map and hit Upgrade.');
}
