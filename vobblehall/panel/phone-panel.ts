import { slot } from '../core/slot.ts';
import { mob7, tileCard, zezoDraw } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { ls } from '../shared/device.ts';
import { $, el } from '../shared/elements.ts';

/** Whether the page is laid out for a phone or a tablet, as its styles decide it. */
export function mobPhone() {
  const isSmall = matchMedia('(max-width: 1100px), (pointer: coarse) and (max-height: 600px)').matches;
  return isSmall || document.documentElement.classList.contains('cityapp');
}

/** Brings the panel in, where it waits beside the map. */
export const callPanel = slot(() => {});

/**
 * With the map in full screen on a phone, the panel waits beside it. It comes in by a button on the map, and by
 * itself when a plot is tapped, unless the player has just sent it away.
 */
export function install() {
  const grid = document.querySelector('.cgrid');
  const map = grid?.querySelector('.cmapw');
  if (!grid || !map) return;
  const button = el('button', 'btn cmenub', '☰ Menu');
  let sentAway = 0;

  const isOpen = () => grid.classList.contains('menuopen');
  const waits = () => grid.classList.contains('cfull') && mobPhone() && !isOpen();
  function show(open: boolean) {
    grid?.classList.toggle('menuopen', open);
    button.textContent = open ? '✕ Close' : '☰ Menu';
  }

  button.onclick = () => {
    show(!isOpen());
    sentAway = isOpen() ? 0 : Date.now();
    setTimeout(zezoDraw, 280);
  };
  map.append(button);

  callPanel.after('phone panel', () => {
    if (waits()) show(true);
  });
  mob7.after('phone panel', (on) => {
    if (!on || !mobPhone()) return;
    show(false);
    if (matchMedia('(orientation: portrait)').matches) suggestTurning(map);
  });
  tileCard.after('phone panel', () => {
    if (!ZEZO.sel || !waits() || worksOnMap.has(ZEZO.tabv)) return;
    if (ls<{ autoMenu?: boolean }>('korl-city-set', {}).autoMenu === false) return;
    if (Date.now() - sentAway < 90_000) sentAway = Date.now();
    else show(true);
  });
  $('cpanel')?.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('.cq, .ctabs button') && waits()) show(true);
  });
}

/** Panels whose player taps one plot after the other. */
const worksOnMap = new Set(['mycity', 'builder', 'lakes', 'park', 'farm', 'beach', 'snow', 'neon']);

function suggestTurning(map: Element) {
  const hint = el('p', 'onmap cturn', '🔄 Turn your phone sideways for the best view');
  map.append(hint);
  setTimeout(() => hint.remove(), 4200);
}
