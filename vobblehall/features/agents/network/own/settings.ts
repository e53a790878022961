import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { folded } from '../../../../panel/folded.ts';
import type { Network } from '../known.ts';
import { draftOf } from './draft.ts';
import { writeRestock } from './restock.ts';
import { saveRow } from './saving.ts';
import { showPlace, showPrices } from './shop.ts';
import { showTrading } from './trading.ts';

/** What the player decides about an agent's business. While it runs, most of that is folded away. */
export function showSettings(box: HTMLElement, { companies }: Network, { plots }: NetMe, agent: NetAgent) {
  const { id, role, status } = agent;
  const draft = draftOf(agent, plots);
  const part = (line: string, isMain: boolean, fill: (part: HTMLElement) => void) => {
    if (isMain && status !== 'live') fill(box);
    else folded(box, `${line} ${id}`, line, fill);
  };
  if (role !== 'trader') {
    part('Name and place of the shop', true, (fold) => showPlace(fold, agent, draft, plots));
    part('Prices', false, (fold) => showPrices(fold, draft));
    part('Restock from other agents', false, (fold) => writeRestock(fold, draft.restock));
  }
  if (role !== 'shop')
    part('Trading rules (company shares)', role === 'trader', (fold) =>
      showTrading(fold, agent, draft, companies),
    );
  saveRow(box, agent, draft);
}
