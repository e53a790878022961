import { part } from '../../core/parts.ts';
import { tileRow } from '../../panel/menu/menu.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { homePlaces } from '../home-screen/home.ts';

const ENTRIES = [
  { key: 'agents', title: 'AI Agents' },
  { key: 'exchange', title: 'Zezo Exchange' },
];

const work = part(() => import('./work/on-home.ts'));

/** Adds the agents' report and the buttons for agents to Home, all from the player's first rent on. */
export function install() {
  homePlaces['report of the agents'] = (container, me) => {
    if (me.earned)
      work.show(
        ({ showReport }) => showReport(container),
        () => refreshScreen('emp'),
      );
  };
  homePlaces['rent collector'] = (container) => work.loaded?.suggestCollector(container);
  homePlaces.agents = (container) => {
    const row = tileRow('cphub', ENTRIES);
    if (row) container.append(row);
  };
}
