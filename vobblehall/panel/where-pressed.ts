import { plotKey } from '../../records/plots.ts';
import { toast } from '../core/message.ts';
import { curTab } from '../core/page/tabs.ts';
import { bigAnchor } from '../map/buildings/large-buildings.ts';
import { type Plot, ZEZO } from '../map/state.ts';
import { cityReady, UNREACHABLE } from '../map/sync/loading.ts';
import { isPanelClosed } from './phone-panel.ts';
import { openScreen } from './screens.ts';

/** Returns a function that tells whether the player is still in the same place, for things that open late. */
export function placeChecker() {
  const { sel } = ZEZO;
  const before = currentPlace();
  // The selected plot may be another one of the same large building.
  return () => currentPlace() === before && cardAt(ZEZO.sel) === cardAt(sel);
}

/** Waits for the first load of the city. Returns false if that fails, or if the player has gone elsewhere. */
export async function waitForCity() {
  if (ZEZO.ready) return true;
  toast('One moment…');
  const isHere = placeChecker();
  const isLoaded = await cityReady();
  if (!isLoaded) toast(UNREACHABLE);
  return isLoaded && isHere();
}

function currentPlace() {
  return [curTab, ZEZO.world, isPanelClosed() || openScreen()].join();
}

function cardAt(plot: Plot | null) {
  const anchor = plot && (bigAnchor(plot) ?? plot);
  return anchor && plotKey(anchor.x, anchor.y);
}
