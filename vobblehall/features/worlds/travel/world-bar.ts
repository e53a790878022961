import { slot } from '../../../core/slot.ts';
import { v5World, worldArrived } from '../../../map/showing.ts';
import { KORL_ZEZO, worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { mapsButton } from './map-list.ts';

/** What else the bar leads to: `barButtons.after('…', (row) => v3Btn(row, …))`. On a phone it has a row of its own. */
export const barButtons = slot((_row: HTMLElement) => {});

export function install() {
  worldArrived.after('world bar', v5WBar);
}

/** Builds the bar that shows on every other map where the player is, and the way back. */
export function v5WBar() {
  const map = document.querySelector('.cmapw');
  map?.querySelector('.v5wbar')?.remove();
  const world = worldNow();
  if (!map || !world?.number) return;
  const bar = el('nav', 'v5wbar onmap');
  bar.ariaLabel = 'Maps';
  const place = el('span');
  place.title = world.name;
  place.append(el('i', null, world.icon), el('b', null, world.name));
  const maps = el('div');
  maps.append(place);
  v3Btn(maps, `🏠 ${KORL_ZEZO.name}`, () => v5World(KORL_ZEZO.number), 'ghost');
  mapsButton(maps, '🗺️ Maps');
  const more = el('div');
  barButtons(more);
  bar.append(maps, more);
  map.append(bar);
}
