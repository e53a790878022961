import { curTab, go } from '../core/page/tabs.ts';
import { cgGo } from '../map/showing.ts';
import { callPanel } from './phone-panel.ts';

/** Leads to a screen of the city's panel, from whatever page the player is on. */
export function inTheCity(screen: string) {
  if (curTab !== 'zezo') go('zezo');
  cgGo(screen);
  callPanel();
}
