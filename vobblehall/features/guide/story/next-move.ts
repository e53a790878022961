import type { MeRecord } from '../../../../records/city.ts';
import type { StoryStep } from '../../../../records/guide/story.ts';
import { v3Perks } from '../../../map/plots/identity.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { zezoHome } from '../../../map/view/camera.ts';
import { collectableCoins, type Move, quickestCoins } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import type { BuildingGroup } from '../../land/building-rules.ts';
import { besideFriend } from '../../land/new-land/beside-friend.ts';
import { findNextPlot, showPlotFor, siteFor } from '../../land/new-land/first-land.ts';
import { shopPrice } from '../../land/new-land/first-shop.ts';
import { nextPlot, priceOfLand } from '../../land/new-land/next-plot.ts';
import { bestUpgrade, missingForUpgrade } from '../../land/next-upgrade.ts';
import { goToStep } from '../go-to-step.ts';
import { KINDS } from './asked-building.ts';
import { finishChapter } from './finish.ts';

type StepMove = Pick<Move, 'text' | 'button' | 'act'>;

const REWARD_EVENTS = new Set(['claimDailyReward', 'ringBell', 'finishTask']);

/**
 * Returns the story's move if it pays coins or builds something now, as nothing else helps new players more. All other
 * steps can wait for a better move or another day.
 */
export function urgentMove(me: MeRecord) {
  const step = openStep(me);
  if (me.story?.chapter.done || (step && REWARD_EVENTS.has(step.event))) return storyMove(me);
  const isBuilding = step && (KINDS.has(step.event) || step.event === 'upgrade');
  return isBuilding && missingFor(step, me) <= collectableCoins(me) ? storyMove(me) : undefined;
}

function openStep({ story }: MeRecord) {
  return story?.chapter.steps.find(({ done }) => !done);
}

/** Returns the next move of the story, or undefined if the best move describes it better. */
export function storyMove(me: MeRecord): Move | undefined {
  const { story } = me;
  if (!story) return;
  const { chapter, of } = story;
  const { n, icon, reward, done } = chapter;
  if (done)
    return {
      icon: '🎁',
      title: `Finish chapter ${n}: collect your coins`,
      text:
        n === of
          ? 'Every step is done. Max has your coins ready, and the badge from his drawer.'
          : 'Every step is done. Max has your coins ready, and the next chapter.',
      button: `Collect ${coins(reward)}`,
      act: (button) => finishChapter(chapter, button),
    };
  const step = openStep(me);
  if (!step || step.go === 'emp') return;
  const move = nextMove(step);
  return move.button ? { ...move, icon, title: step.name } : undefined;
}

/** What to do for a step right now. Without space or coins for a building, tells how to get them. */
export function nextMove(step: StoryStep): StepMove {
  const { go, hint, event } = step;
  const { me } = ZEZO;
  const kind = KINDS.get(event);
  const site = kind && siteFor(kind);
  if (me && kind && !site && me.tiles >= me.max_tiles)
    return {
      text: 'All your plots are built on. Sell what you need least to make room for it.',
      button: 'Show my empire',
      act: zezoHome,
    };
  const missing = me ? missingFor(step, me) : 0;
  if (me && missing > 0) return earnMore(missing, me);
  if (!kind) return { text: hint, button: 'Show me', act: () => goToStep(go, event) };
  if (site)
    return { text: friendBeside(site) || hint, button: 'Show me', act: () => showPlotFor(site, kind) };
  return {
    text: 'It needs a plot of its own. The ones next to yours are the best.',
    button: 'Show me',
    act: () => findNextPlot(kind),
  };
}

/** Players who were invited by a friend get their first plot as close to that friend as possible. */
function friendBeside(site: Plot) {
  const friend = v3Perks().ref_by;
  const place = friend && ZEZO.me?.tiles === 1 && besideFriend(site, friend);
  return place ? `Your free plot is ${place} ${friend}.` : '';
}

function earnMore(missing: number, me: MeRecord): StepMove {
  const text = `You need ${coins(missing)} more for it.`;
  const source = quickestCoins(me, missing);
  if (!source) return { text: `${text} Your rent brings them.` };
  return { ...source, text: `${text} ${source.text}` };
}

/** The coins that are missing for a step. Negative if some would be left. */
function missingFor({ event }: StoryStep, me: MeRecord) {
  const kind = KINDS.get(event);
  if (kind) return cheapest(kind, me) + (siteFor(kind) ? 0 : landFor(kind)) - me.balance;
  const upgrade = event === 'upgrade' && bestUpgrade();
  return upgrade ? missingForUpgrade(upgrade, me) : 0;
}

function landFor(kind: BuildingGroup) {
  const plot = nextPlot(kind !== 'deco');
  return plot ? priceOfLand(plot) : 0;
}

function cheapest(kind: BuildingGroup, me: MeRecord) {
  if (kind === 'biz') return shopPrice(me);
  const costs = ZEZO.items.flatMap((item) =>
    item.kind === kind && item.cost > 0 && item.lvl <= me.level ? item.cost : [],
  );
  return costs.length ? Math.min(...costs) : 0;
}
