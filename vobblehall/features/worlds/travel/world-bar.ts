import { slot } from '../../../core/slot.ts';
import { v5World, worldArrived } from '../../../map/showing.ts';
import { KORL_ZEZO, worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { mapsButton } from './map-list.ts';

/** What the shown world has on its bar, behind the ways to other maps. */
const barButtons = slot((_bar: HTMLElement) => {});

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
  bar.append(place);
  v3Btn(bar, `🏠 ${KORL_ZEZO.name}`, () => v5World(KORL_ZEZO.number), 'ghost');
  mapsButton(bar, '🗺️ Maps');
  barButtons(bar);
  map.append(bar);
}
