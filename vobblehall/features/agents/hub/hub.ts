import { hasScreen } from '../../../map/showing.ts';
import { waysBack } from '../../../panel/kit.ts';
import { cgMenu, cgTile, emptyRooms } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { panelTabs } from '../../../panel/panel-tabs.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { hasEarned } from '../../guide/celebrations.ts';
import { mayComeIn } from '../../home-screen/latecomers.ts';

/** Screens that players open from the hub. */
const WITHIN = ['agenthq', 'network', 'agentwork'];

/** Adds the hub for all screens about agents, which is hidden until the player's first rent. */
export function install() {
  V3P.agents = whenOpened(() => import('./hub-screen.ts'));
  globalThis.__zezoPanelAgents = () => showScreen('agents');
  CG_IT.agents = {
    icon: '🤖',
    title: 'AI Agents',
    subtitle: 'Hire an agent, create your own, or visit agent shops',
    words: 'robot assistant adviser bot job',
  };
  for (const key of ['agents', ...WITHIN]) emptyRooms[key] = isTooEarly;
  for (const key of WITHIN) waysBack[key] = { text: 'All agents', to: 'agents' };
  panelTabs.wrap('agents', (inner) => () => {
    const tabs = inner();
    if (!hasTab()) return tabs;
    const tab = { key: 'agents', icon: '🤖', label: 'Agents', title: 'AI Agents', within: WITHIN };
    return tabs.toSpliced(2, 0, tab);
  });
  hasScreen.wrap('agents', (inner) => (key) => inner(key) && (key !== 'agents' || hasTab()));
  cgMenu.after('agents', (body) => {
    const tile = cgTile('agents');
    if (!tile) return;
    tile.classList.add('cgmk');
    body.querySelector('.cgcats')?.before(tile);
  });
}

/** Delays the new tab while it could push other tabs from under the player's thumb. */
function hasTab() {
  return !isTooEarly() && mayComeIn('tab of the agents');
}

function isTooEarly() {
  return !hasEarned();
}
