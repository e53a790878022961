import { defaultBackTargets } from '../../../panel/kit.ts';
import { cgMenu, cgTile, notSuggested } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { panelTabs } from '../../../panel/panel-tabs.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { hasEarned } from '../../guide/celebrations.ts';

/** Screens that players open from the hub. */
const HUB_SCREENS = ['agenthq', 'network', 'agentwork'];

/** Adds a single tab and menu entry for all screens about agents. */
export function install() {
  V3P.agents = whenOpened(() => import('./hub-screen.ts'));
  globalThis.__zezoPanelAgents = () => showScreen('agents');
  CG_IT.agents = {
    icon: '🤖',
    title: 'AI Agents',
    mark: 'NEW',
    subtitle: 'Hire an agent, create your own, or visit agent shops',
    words: 'robot assistant adviser bot job',
  };
  for (const key of ['agents', ...HUB_SCREENS]) notSuggested[key] = isTooEarly;
  for (const key of HUB_SCREENS) defaultBackTargets[key] = { text: 'All agents', to: 'agents' };
  panelTabs.wrap('agents', (inner) => () => {
    const tab = { key: 'agents', icon: '🤖', label: 'Agents', title: 'AI Agents', within: HUB_SCREENS };
    return inner().toSpliced(2, 0, tab);
  });
  cgMenu.after('agents', (body) => {
    const tile = cgTile('agents');
    if (!tile) return;
    tile.classList.add('cgmk');
    body.querySelector('.cgcats')?.before(tile);
  });
}

/** New players should collect their first rent before they hire agents. */
function isTooEarly() {
  return !hasEarned();
}
