import { v5World, zezoPanel } from '../../../map/showing.ts';
import { KORL_ZEZO, worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { panelTabs } from '../../../panel/panel-tabs.ts';
import { V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { mapsButton } from './map-list.ts';
import { offerWayHome } from './world-bar.ts';

/** On other maps, the panel shows the player's location, and begins with a tab for that map. */
export function install() {
  panelTabs.wrap('world', (inner) => () => {
    const world = worldNow();
    const tabs = inner();
    if (!world?.number || !V3P[world.panel]) return tabs;
    const { panel: key, icon, name, short: label = name } = world;
    return [{ key, icon, label, title: `What you can do on ${name}` }, ...tabs.slice(1)];
  });
  zezoPanel.after('way home', offerWayHome);
  zezoPanel.after('world', () => {
    const world = worldNow();
    if (!world?.number) return;
    const strip = el('section', 'cwhere');
    const row = el('div', 'crow');
    v3Btn(row, `🏠 Back to ${KORL_ZEZO.name}`, () => v5World(KORL_ZEZO.number));
    mapsButton(row, '🗺️ Other maps');
    strip.append(el('b', null, `📍 You are in ${world.icon} ${world.name}`), row);
    document.querySelector('#cpanel .ctabs')?.after(strip);
  });
}
