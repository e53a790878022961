import { cgGo } from '../../map/showing.ts';
import { ZEZO } from '../../map/state.ts';
import { $ } from '../../shared/elements.ts';
import { findSite } from '../land/first-land.ts';

/**
 * Leads to where the player can work on something: to land or an empty plot on the map, to the best move on Home, or to
 * a screen of the menu.
 */
export function goToStep(where: string) {
  if (where === 'build' || where === 'plot') return findSite();
  if (where === 'emp') ZEZO.sel = null;
  cgGo(where);
  if (where === 'emp') queueMicrotask(pointOut);
}

/** Home may have been open all the time: the best move blinks there. */
function pointOut() {
  const panel = $('cpanel');
  const meant = panel?.querySelector('.cmove');
  if (!panel || !meant) return;
  const middle = (box: DOMRect) => box.top + box.height / 2;
  const way = middle(meant.getBoundingClientRect()) - middle(panel.getBoundingClientRect());
  panel.scrollBy({ top: way, behavior: 'smooth' });
  meant.animate({ opacity: [0, 1, 0, 1] }, 900);
}
