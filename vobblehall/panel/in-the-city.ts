import { leaveOverlays } from '../core/overlays.ts';
import { curTab, go } from '../core/page/tabs.ts';
import { cgGo } from '../map/showing.ts';
import { callPanel } from './phone-panel.ts';

/** Leads to a screen of the city's panel, from every other page and out of whatever lies over it, such as the hotel. */
export function inTheCity(screen: string) {
  leaveOverlays();
  if (curTab !== 'zezo') go('zezo');
  cgGo(screen);
  callPanel();
}
