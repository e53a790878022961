import type { MeRecord } from '../../../../records/city.ts';
import type { StoryStep } from '../../../../records/earning/story.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoHome } from '../../../map/view/camera.ts';
import type { Move } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { onRoad } from '../../land/building-rules.ts';
import { emptyPlots, findNextPlot, goTo } from '../../land/first-land.ts';
import { bestUpgrade } from '../../land/next-upgrade.ts';
import { earnCoins, goToStep } from '../lead.ts';
import { KINDS } from './asked-building.ts';
import { finishChapter } from './finish.ts';

/** What brings the story on; nothing where the best move tells more about it. */
export function storyMove({ story }: MeRecord): Move | undefined {
  if (!story) return;
  const { chapter, of } = story;
  const { n, icon, reward, done, steps } = chapter;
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
  const step = steps.find((each) => !each.done);
  if (step && step.go !== 'emp') return { icon, title: step.name, ...nextMove(step) };
}

/** How to go about a step right now. Who has no room or no coins for a building is told where to get them. */
export function nextMove(step: StoryStep) {
  const { go, hint, event } = step;
  const kind = KINDS.get(event);
  const { me } = ZEZO;
  const upgrade = event === 'upgrade' ? bestUpgrade() : undefined;
  if (upgrade && me && upgrade.cost > me.balance) return earnMore(upgrade.cost - me.balance);
  if (!kind || !me) return { text: hint, button: 'Show me', act: () => goToStep(go, event) };
  const site = emptyPlots().find(({ x, y }) => kind === 'deco' || onRoad(x, y));
  const missing = cheapest(kind, me) + (site ? 0 : (me.next_plot ?? 0)) - me.balance;
  if (!site && me.tiles >= me.max_tiles)
    return {
      text: 'All your plots are built on. Sell what you need least to make room for it.',
      button: 'Show my empire',
      act: zezoHome,
    };
  if (missing > 0) return earnMore(missing);
  if (site) return { text: hint, button: 'Show me', act: () => goTo(site) };
  return {
    text: 'It needs a plot of its own. The ones next to yours are the best.',
    button: 'Show me',
    act: () => findNextPlot(kind !== 'deco'),
  };
}

function earnMore(missing: number) {
  return {
    text: `You need ${coins(missing)} more for it. Your first steps, jobs around town and rent bring them.`,
    button: 'Earn coins',
    act: earnCoins,
  };
}

function cheapest(kind: string, { level }: MeRecord) {
  const costs = ZEZO.items.flatMap((item) =>
    item.kind === kind && item.cost > 0 && item.lvl <= level ? item.cost : [],
  );
  return costs.length ? Math.min(...costs) : 0;
}
