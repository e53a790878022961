import { $ } from '../core/elements.ts';
import { drawIn, grid } from './city.ts';
import { watchSheet } from './panel-sheet.ts';
import { stayInZezo } from './stay-in-city.ts';
import { tabBar } from './tab-bar.ts';

/** Lays the phone game around the city as soon as that has started. */
export function boot() {
  const map = grid();
  if (!map || !globalThis.__zezoApi) {
    setTimeout(boot, 150);
    return;
  }
  if (!location.hash.includes('zezo')) korlGo('zezo');
  if (!map.classList.contains('cfull')) $('cfsb')?.click();
  keepFull(map);
  tabBar();
  watchSheet(map);
  stayInZezo();
  window.addEventListener('resize', () => drawIn(120));
  drawIn(200);
}

/** The city fills the screen for as long as the phone game runs, whatever asks to end that. */
function keepFull(map: HTMLElement) {
  const fill = () => {
    if (!map.classList.contains('cfull')) map.classList.add('cfull');
    document.body.classList.add('cityfull');
  };
  fill();
  new MutationObserver(fill).observe(map, { attributeFilter: ['class'] });
}
