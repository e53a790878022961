import { isWork } from '../../../../records/creations/on-maps.ts';
import { picturesChanged } from '../../../map/pictures/cached-sprites.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { redrawWorks } from '../../houses/drawing/works.ts';

/** Milliseconds to collect new pictures before the map is repainted: for first pictures, and for better ones. */
const FIRST_DELAY_MS = 150;
const UPDATE_DELAY_MS = 5000;

let changed = new Set<object>();
/** Whether some of the pictures replace a placeholder. */
let hasNew = false;
let timer: ReturnType<typeof setTimeout> | undefined;
let due = Number.POSITIVE_INFINITY;

/** Repaints the maps where this picture has changed. Replaces placeholders sooner than older versions. */
export function repaintSoon(picture: object, isBetter = false) {
  changed.add(picture);
  hasNew ||= !isBetter;
  const at = performance.now() + (isBetter ? UPDATE_DELAY_MS : FIRST_DELAY_MS);
  if (at >= due) return;
  clearTimeout(timer);
  due = at;
  timer = setTimeout(repaint, isBetter ? UPDATE_DELAY_MS : FIRST_DELAY_MS);
}

function repaint() {
  due = Number.POSITIVE_INFINITY;
  picturesChanged(changed);
  changed = new Set();
  // In the Village, the home's own picture was the placeholder.
  if (hasNew && ZEZO.world) groundChanged();
  // Works in rooms were flat pictures until now.
  if (hasNew) redrawWorks();
  hasNew = false;
  if (ZEZO.sel && isWork(tileAt(ZEZO.sel.x, ZEZO.sel.y)?.item)) tileCard();
}
