import { v5World, worldArrived, zezoMaps } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { MAPS, type WorldRecord } from '../../../map/worlds.ts';
import { $, el } from '../../../shared/elements.ts';

const ID = 'cmapsdd';

export function install() {
  const map = document.querySelector('.cmapw');
  if (!map) return;
  const list = el('div');
  list.id = ID;
  list.popover = 'auto';
  list.addEventListener('beforetoggle', ({ newState }) => {
    if (newState === 'open') fill(list, map);
  });
  map.append(list);
  zezoMaps.fill('list of maps', () => void list.togglePopover());
  worldArrived.after('list of maps', () => list.hidePopover());
  globalThis.zezoMaps = () => zezoMaps();
  globalThis.__bcWorld = (world) => v5World(world, true);
}

export function mapsButton(parent: HTMLElement, text: string) {
  const button = el('button', 'btn sm ghost cmapsb', text);
  button.type = 'button';
  button.popoverTargetElement = $(ID);
  parent.append(button);
}

/** Fills the list, and positions it above or below the map's bar, wherever there is more space. */
function fill(list: HTMLElement, map: Element) {
  const maps = [...MAPS.values()].sort((one, other) => one.number - other.number);
  list.replaceChildren(el('h4', null, '🗺️ Fly to a map'), ...maps.map(mapButton));
  const { left, top, bottom } = map.getBoundingClientRect();
  const bar = placeOfBar(map) ?? { top, bottom: top + 50 };
  const above = bar.top - top - 18;
  const below = bottom - bar.bottom - 18;
  const place =
    above > below
      ? `bottom: ${innerHeight - bar.top + 8}px; max-height: ${above}px`
      : `top: ${bar.bottom + 8}px; max-height: ${Math.max(200, below)}px`;
  list.style.cssText = `left: ${left + 10}px; ${place}`;
}

/** On small maps, the bar is hidden in the drawer. */
function placeOfBar(map: Element) {
  const bar = map.querySelector('.v5wbar');
  return bar?.checkVisibility({ visibilityProperty: true }) ? bar.getBoundingClientRect() : undefined;
}

function mapButton({ number, icon, name }: WorldRecord) {
  const button = el('button');
  button.type = 'button';
  button.append(el('i', null, icon), el('b', null, name));
  if (number === ZEZO.world) {
    button.className = 'on';
    button.append(el('small', null, 'you are here'));
  }
  button.onclick = () => {
    $(ID)?.hidePopover();
    if (number !== ZEZO.world) v5World(number);
  };
  return button;
}
