import { curTab, openCityTab } from '../core/page/tabs.ts';
import { cgGo } from '../map/showing.ts';
import { cityReady } from '../map/sync/loading.ts';
import { openPanel } from './phone-panel.ts';
import { beginTrail } from './trail.ts';
import { placeChecker } from './where-pressed.ts';

/** Opens a screen of the city's panel from any page. */
export function openInCity(screen: string) {
  void showInCity(() => {
    cgGo(screen);
    openPanel();
  });
}

/** Shows something in the city that belongs to the current page. The back button returns there. */
export async function showInCity(show: () => void) {
  if (curTab === 'zezo') return show();
  openCityTab();
  const isHere = placeChecker();
  await cityReady();
  // The player may have opened another page or screen meanwhile.
  if (!isHere()) return;
  beginTrail();
  show();
  openPanel();
}
