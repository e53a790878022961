import { $ } from '../../shared/elements.ts';
import { v3Mine } from '../plots/identity.ts';
import { returnToCity, v5World } from '../showing.ts';
import { type Plot, ZEZO } from '../state.ts';
import { showFirstView } from '../sync/loading.ts';
import { cv, zezoFocus, zezoHome, zoomAt } from '../view/camera.ts';
import { MAPS } from '../worlds.ts';
import { nextTime, nextWeather } from './light-buttons.ts';

const places: Record<string, () => void> = {
  in: () => zoom(1.25),
  out: () => zoom(0.8),
  me: showOwnLand,
  dt() {
    returnToCity();
    ZEZO.zoom = 1;
    zezoFocus(35, 35);
  },
};

export function install() {
  for (const button of document.querySelectorAll<HTMLElement>('#ctools [data-z]'))
    button.onclick = places[button.dataset.z ?? ''] ?? null;
  $('ctime')?.addEventListener('click', nextTime);
  $('cwxb')?.addEventListener('click', nextWeather);
}

/** Players without plots in the city may have some in another world. */
export function showOwnLand() {
  const own = Object.values(ZEZO.map).filter(v3Mine);
  if (!own.length && !ZEZO.ready) {
    // `showFirstView` shows the player's plots once they are loaded.
    ZEZO.cam = null;
    return showFirstView();
  }
  const worldOf = ({ x, y }: Plot) => [...MAPS.values()].find(({ cellAt }) => cellAt(x, y))?.number;
  const [far] = own;
  const world = far && own.every((plot) => worldOf(plot)) && worldOf(far);
  if (!world) return zezoHome();
  v5World(world, true);
  zezoFocus(far.x, far.y);
}

function zoom(by: number) {
  const canvas = cv();
  if (canvas) zoomAt(canvas.clientWidth / 2, canvas.clientHeight / 2, ZEZO.zoom * by);
}
