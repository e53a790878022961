import { plotKey } from '../../records/plots.ts';
import { toast } from '../core/message.ts';
import { curTab } from '../core/page/tabs.ts';
import { bigAnchor } from '../map/buildings/large-buildings.ts';
import { type Plot, ZEZO } from '../map/state.ts';
import { cityKnown, UNREACHABLE } from '../map/sync/loading.ts';
import { panelWaits } from './phone-panel.ts';
import { openScreen } from './screens.ts';

/** For what opens only after an answer: tells, then, whether the player is still where they are now. */
export function staysHere() {
  const { sel } = ZEZO;
  const before = whereabouts();
  // Where a large building has come to stand, its card takes the player to another of its plots.
  return () => whereabouts() === before && cardAt(ZEZO.sel) === cardAt(sel);
}

/** For a press that needs the whole city: whether it could be read, and the player has waited for it. */
export async function cityAwaited() {
  if (ZEZO.ready) return true;
  toast('One moment…');
  const isHere = staysHere();
  const isKnown = await cityKnown();
  if (!isKnown) toast(UNREACHABLE);
  return isKnown && isHere();
}

function whereabouts() {
  return [curTab, ZEZO.world, panelWaits() || openScreen()].join();
}

function cardAt(plot: Plot | null) {
  const shown = plot && (bigAnchor(plot) ?? plot);
  return shown && plotKey(shown.x, shown.y);
}
