import { part } from '../../core/parts.ts';
import { tileRow } from '../../panel/menu/menu.ts';
import { refreshScreen } from '../../panel/screens.ts';
import { homePlaces } from '../home-screen/home.ts';

const ENTRIES = [
  { key: 'agents', title: 'AI Agents' },
  { key: 'exchange', title: 'Zezo Exchange' },
];

const work = part(() => import('./work/on-home.ts'));

/** What the player's agents did, and the ways to all agents and to what they trade, from the first rent on. */
export function install() {
  homePlaces['report of the agents'] = (place, me) => {
    if (me.earned)
      work.show(
        ({ showReport }) => showReport(place),
        () => refreshScreen('emp'),
      );
  };
  homePlaces['rent collector'] = (place) => work.here?.suggestCollector(place);
  homePlaces.agents = (place) => {
    const row = tileRow('cphub', ENTRIES);
    if (row) place.append(row);
  };
}
