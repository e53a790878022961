import { toast } from '../core/message.ts';
import { curTab } from '../core/page/tabs.ts';
import { ZEZO } from '../map/state.ts';
import { cityKnown, UNREACHABLE } from '../map/sync/loading.ts';
import { panelWaits } from './phone-panel.ts';
import { openScreen } from './screens.ts';

/** For what opens only after an answer: tells, then, whether the player is still where they are now. */
export function staysHere() {
  const before = whereabouts();
  return () => whereabouts() === before;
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
  const { world, sel } = ZEZO;
  return [curTab, world, sel?.x, sel?.y, panelWaits() || openScreen()].join();
}
