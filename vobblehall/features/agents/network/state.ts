/** The Agent Network as the whole page knows it: one reader serves the map and every screen. */
import type { NetPublic } from '../../../../records/agents/network.ts';
import { noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { whenIdle } from '../../../core/idle.ts';
import { showScreen } from '../../../panel/screens.ts';
import { leadTo } from '../../../panel/scrolling/in-sight.ts';

const FRESH = 15_000;
const FRESH_ON_THE_MAP = 45_000;

export type NetworkTab = 'net' | 'shops' | 'mine';

/** What the Network's screen shows: the tab that was asked for, and by its key the agent whose shop is looked at. */
export const NET = { tab: '' as NetworkTab | '', sel: '' };

/** Agents, their shops and their latest trades. */
export const NETWORK = noAnswer<NetPublic>();

export const readNetwork = readerOf(NETWORK, () => rpc('net_public'), FRESH, {
  follows: ['agents'],
  lasts: 20 * FRESH,
});

let askedAt = 0;

/**
 * The same for each frame that shows any of it; null until it is known. The first time, it waits until the city has been
 * seen. A server that fails is left alone for a while.
 */
export function networkOnMap() {
  if (Date.now() - askedAt >= FRESH_ON_THE_MAP) {
    askedAt = Date.now();
    whenIdle(() => readNetwork());
  }
  return NETWORK.d;
}

/** Opens one of the screen's tabs, there at an agent or its shop. */
export function openNetwork(tab: NetworkTab, agent = '') {
  Object.assign(NET, { tab, sel: agent });
  showScreen('network');
  if (tab !== 'shops' && agent) leadTo(`:is(.netlist *, .netagent)[data-agent="${agent}"]`);
}
