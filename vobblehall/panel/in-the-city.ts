import { curTab, lookAtCity } from '../core/page/tabs.ts';
import { cgGo } from '../map/showing.ts';
import { cityKnown } from '../map/sync/loading.ts';
import { callPanel } from './phone-panel.ts';
import { beginTrail } from './trail.ts';
import { staysHere } from './where-pressed.ts';

/** Leads to a screen of the city's panel, from whatever page the player is on. */
export function inTheCity(screen: string) {
  void inCity(() => {
    cgGo(screen);
    callPanel();
  });
}

/** Shows something in the city that belongs to the page on which the player is: they may come back to it. */
export async function inCity(show: () => void) {
  if (curTab === 'zezo') return show();
  lookAtCity();
  const isHere = staysHere();
  await cityKnown();
  // The player may have gone on meanwhile: it would open over another page or screen.
  if (!isHere()) return;
  beginTrail();
  show();
  callPanel();
}
