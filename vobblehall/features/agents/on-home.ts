import { tileRow } from '../../panel/menu/menu.ts';
import { homePlaces } from '../home/home.ts';
import { suggestCollector } from './work/suggestion.ts';

const ENTRIES = [
  { key: 'agents', title: 'AI Agents' },
  { key: 'exchange', title: 'Zezo Exchange' },
];

/** The ways to the city's agents and to what they trade, from the first rent on. */
export function install() {
  homePlaces.agents = (part, me) => {
    if (me.earned) suggestCollector(part);
    const row = tileRow('cphub', ENTRIES);
    if (row) part.append(row);
  };
}
