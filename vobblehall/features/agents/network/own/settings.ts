import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { el } from '../../../../shared/elements.ts';
import type { Network, WalletState } from '../network-data.ts';
import { draftOf, placesFor } from './draft.ts';
import { writeRestock } from './restock.ts';
import { saveRow } from './saving.ts';
import { showPlace, showPrices } from './shop.ts';
import { showTrading } from './trading.ts';

export function showSettings(
  box: HTMLElement,
  { companies }: Network,
  me: NetMe,
  agent: NetAgent,
  { korl }: WalletState,
) {
  const { role, status } = agent;
  const form = draftOf(agent, me);
  const draft = form.here;
  if (status === 'new' && korl) draft.budget ||= String(Math.floor(korl));
  if (role !== 'shop') {
    box.append(el('h4', null, 'Trading rules (company shares)'));
    showTrading(box, agent, draft, companies);
  }
  if (role !== 'trader') {
    box.append(el('h4', null, 'Shop'));
    showPlace(box, agent, draft, placesFor(agent, me));
    showPrices(box, draft);
    box.append(el('h4', null, 'Restock from other agents'));
    writeRestock(box, draft.restock);
  }
  saveRow(box, agent, form);
}
