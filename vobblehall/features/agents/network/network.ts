import { zezoFocus } from '../../../map/view/camera.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { NETWORK, readNetwork } from './state.ts';

/** For scripts outside of the game. */
export const netApi = { load: readNetwork, state: NETWORK, focus: zezoFocus };

export function install() {
  globalThis.__netApi = netApi;
  V3P.network = whenOpened(() => import('./network-screen.ts'));
  CG_IT.network = {
    icon: '🕸️',
    title: 'Agent Network',
    mark: 'NEW',
    subtitle: 'Create agents that trade and run shops',
    words: 'ai agent shop trader shopkeeper tycoon wallet furniture',
  };
}
