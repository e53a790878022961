import { slot } from '../../../core/slot.ts';
import { showOwnLand } from '../../../map/controls/map-tools.ts';
import { v5World, worldArrived } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { KORL_ZEZO, worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { mapsButton } from './map-list.ts';

/** More buttons for the bar: `barButtons.after('…', (row) => v3Btn(row, …))`. */
export const barButtons = slot((_row: HTMLElement) => {});

export function install() {
  worldArrived.after('world bar', v5WBar);
}

/** Rebuilds the bar that other maps have, with the map's name and the way back. Small maps only show the way back. */
export function v5WBar() {
  const map = document.querySelector('.cmapw');
  for (const old of map?.querySelectorAll('.v5wbar, .cflyback') ?? []) old.remove();
  const world = worldNow();
  // On other maps, this button waits in the drawer, as the bar already leads back to the city.
  document.querySelector('.cmapw [data-z="me"]')?.toggleAttribute('data-later', Boolean(world?.number));
  if (!map || !world?.number) return;
  const bar = el('nav', 'v5wbar onmap');
  bar.ariaLabel = 'Maps';
  const place = el('span');
  place.title = world.name;
  place.append(el('i', null, world.icon), el('b', null, world.name));
  const maps = el('div');
  maps.append(place);
  v3Btn(maps, `🏠 ${KORL_ZEZO.name}`, () => v5World(KORL_ZEZO.number));
  mapsButton(maps, '🗺️ Maps');
  const more = el('div');
  barButtons(more);
  bar.append(maps, more);
  map.append(bar);
  addWayBack(map, KORL_ZEZO.icon, `Back to ${KORL_ZEZO.name}`, () => v5World(KORL_ZEZO.number));
}

/** In the main city, small maps get a button to the player's own shops. The phone game already has one. */
export function offerWayHome() {
  const map = document.querySelector(':root:not(.cityapp) .cmapw');
  if (!map || worldNow()?.number || !ZEZO.me?.earned || map.querySelector('.cflyback')) return;
  addWayBack(map, '🎯', 'My empire', showOwnLand);
}

function addWayBack(map: Element, icon: string, title: string, press: () => void) {
  const back = el('button', 'onmap cflyback', icon);
  back.type = 'button';
  back.dataset.rank = '0';
  back.ariaLabel = back.title = title;
  back.onclick = press;
  map.append(back);
}
