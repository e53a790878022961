import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { folded } from '../../../../panel/folded.ts';
import { el } from '../../../../shared/elements.ts';
import type { Network, Purse } from '../known.ts';
import { draftOf, placesFor } from './draft.ts';
import { writeRestock } from './restock.ts';
import { saveRow } from './saving.ts';
import { showPlace, showPrices } from './shop.ts';
import { showTrading } from './trading.ts';

/** Shows the settings of an agent's business. Most of them are folded while it runs. */
export function showSettings(
  box: HTMLElement,
  { companies }: Network,
  me: NetMe,
  agent: NetAgent,
  { korl }: Purse,
) {
  const { id, role, status } = agent;
  const form = draftOf(agent, me);
  const draft = form.here;
  if (status === 'new' && korl) draft.budget ||= String(Math.floor(korl));
  const part = (line: string, isMain: boolean, fill: (part: HTMLElement) => void) => {
    if (isMain && status !== 'live') return fill(box);
    folded(box, `${line} ${id}`, line, (fold) => {
      const inside = el('div', 'cxagent');
      fold.append(inside);
      fill(inside);
    });
  };
  if (role !== 'trader') {
    part('Name and place of the shop', true, (fold) => showPlace(fold, agent, draft, placesFor(agent, me)));
    part('Prices', false, (fold) => showPrices(fold, draft));
    part('Restock from other agents', false, (fold) => writeRestock(fold, draft.restock));
  }
  if (role !== 'shop')
    part('Trading rules (company shares)', role === 'trader', (fold) =>
      showTrading(fold, agent, draft, companies),
    );
  saveRow(box, agent, form);
}
