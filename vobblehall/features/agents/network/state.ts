import type { NetPublic } from '../../../../records/agents/network.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { whenIdle } from '../../../core/idle.ts';
import { showScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';

const MAX_AGE_MS = 15_000;
const MAP_MAX_AGE_MS = 45_000;

export type NetworkTab = 'net' | 'shops' | 'mine';

/** The open tab, and the key of the selected agent. */
export const NET = { tab: '' as NetworkTab | '', sel: '' };

/** The last answer about agents, their shops and trades, shared by the map and all screens. */
export const NETWORK = createAnswerCache<NetPublic>();

export const readNetwork = cachedReader(NETWORK, () => rpc('net_public'), MAX_AGE_MS, {
  follows: ['agents'],
  maxAge: 20 * MAX_AGE_MS,
});

let askedAt = 0;

/** Returns the last answer for drawing the map, or null. Refreshes it while the page is idle. */
export function networkOnMap() {
  if (Date.now() - askedAt >= MAP_MAX_AGE_MS) {
    askedAt = Date.now();
    whenIdle(() => readNetwork());
  }
  return NETWORK.d;
}

/** Opens a tab of the screen, at an agent or its shop. */
export function openNetwork(tab: NetworkTab, agent = '') {
  Object.assign(NET, { tab, sel: agent });
  showScreen('network');
  if (tab !== 'shops' && agent) followPart(`:is(.netlist *, .netagent)[data-agent="${agent}"]`);
}
