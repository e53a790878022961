import type { MeRecord, PlotTile } from '../../../records/city.ts';
import { MEDALS } from '../../../records/contests/medals.ts';
import { confetti } from '../../core/confetti.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import type { Move } from '../../panel/best-move.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { itemTile, tileGrid } from '../../panel/item-tile.ts';
import { gainOf } from '../land/gains.ts';
import { emptyPlots, showPlotFor } from '../land/new-land/first-land.ts';

/** Offers the player's trophies for any of their empty plots, even in debt. */
export function showTrophies(body: HTMLElement, me: MeRecord | null, site: PlotTile | null) {
  const awards = me?.awards.filter(({ item }) => ZEZO.byCode[item]) ?? [];
  if (!awards.length) return;
  const grid = tileGrid(body, '🏆 Your trophies', 'Place them in your garden for free');
  for (const { id, item: code, place, round } of awards) {
    const item = ZEZO.byCode[code];
    const look = {
      code,
      title: `${MEDALS[place - 1] ?? ''} Week ${round}`,
      price: 'Free',
      lines: [`+${item ? gainOf(item, site) : 0}% neighbours`],
      tooltip: item?.blurb ?? '',
    };
    const tile = itemTile(look, async (button) => {
      if (!site) return;
      const award = { p_x: site.x, p_y: site.y, p_id: id };
      const success = '🏆 Trophy placed! Everyone can see it now.';
      if (await zezoAct('empire_place_award', award, success, button)) confetti();
    });
    disableFor(tile, !site && 'need_empty_plot');
    grid.append(tile);
  }
}

export function placeTrophy({ awards }: MeRecord): Move | undefined {
  const [site] = emptyPlots();
  if (!site || !awards.length) return;
  return {
    icon: '🏆',
    title: 'Put up your trophy',
    text: 'It costs nothing and stands on an empty plot for everybody to see. Shops beside it earn more.',
    button: 'Choose a place',
    act: () => showPlotFor(site),
  };
}
