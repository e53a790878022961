import { $ } from '../../shared/elements.ts';
import { toTheCity } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { cv, zezoFocus, zezoHome, zoomAt } from '../view/camera.ts';
import { nextTime, nextWeather } from './light-buttons.ts';

/** What the buttons over the map do, by their mark. */
const places: Record<string, () => void> = {
  in: () => zoom(1.25),
  out: () => zoom(0.8),
  me: zezoHome,
  dt() {
    toTheCity();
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

function zoom(by: number) {
  const canvas = cv();
  if (canvas) zoomAt(canvas.clientWidth / 2, canvas.clientHeight / 2, ZEZO.zoom * by);
}
