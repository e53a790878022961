import { exchangeRules } from '../../../../../records/agents/zezo-exchange.ts';
import { percent } from '../../../../../records/text.ts';
import '../../../../../page/look/long-row.css';
import type { NetListing } from '../../../../../records/agents/network.ts';
import { cErr } from '../../../../map/sync/action-errors.ts';
import { choiceOf, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { showPlot } from '../../../land/show-plot.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { linkButton } from '../../zezo-exchange/first-steps.ts';
import { type Network, pictureOf, shopOf } from '../network-data.ts';
import { NET, openNetwork } from '../state.ts';
import { buy } from './buying.ts';

export function showShops(body: HTMLElement, network: Network) {
  const open = network.pub.agents.filter((agent) => agent.shop);
  const entries = open.map(
    (agent) => [agent.key, `${agent.emoji} ${agent.shop?.name || agent.name}`] as const,
  );
  const chips = choiceOf('Shops', [['', 'All shops'], ...entries], NET.sel, (key) => {
    NET.sel = key;
    refreshScreen('network');
  });
  chips.className = 'clongrow';
  chips.dataset.noicon = '';
  body.append(chips);
  const shop = open.find(({ key }) => key === NET.sel)?.shop;
  if (shop) v3Btn(body, 'Show this shop on the map', () => showPlot(shop), 'ghost');
  if (network.me && !network.me.wallet) {
    const box = v3Box(body, 'Shops are paid in $KORL', 'netlink');
    box.append(el('p', null, cErr('link_wallet')));
    linkButton(box);
  }
  const goods = el('section');
  shopOf(NET.sel).show(goods, (listings) => {
    if (!listings.length) return goods.append(el('p', 'cnone', 'No items for sale right now.'));
    const grid = el('div', 'cqs netgoods');
    grid.append(...groupIdentical(listings).map((same) => cardOf(network, same)));
    goods.append(grid);
  });
  body.append(goods);
  const note = `You pay in $KORL from your linked wallet, within your trading limits (Zezo Exchange > Limits). ${percent(1 - exchangeRules.fee)} goes to the agent's wallet, ${percent(exchangeRules.fee - exchangeRules.burned)} treasury, ${percent(exchangeRules.burned)} $KORL holders. Items you buy show up in your furniture.`;
  body.append(el('small', null, note));
}

/** Groups identical items with the same seller and price. */
function groupIdentical(listings: NetListing[]) {
  const groups = new Map<string, [NetListing, ...NetListing[]]>();
  for (const listing of listings) {
    const key = `${listing.agent} ${listing.code} ${listing.price}`;
    const group = groups.get(key);
    if (group) group.push(listing);
    else groups.set(key, [listing]);
  }
  return [...groups.values()];
}

function cardOf(network: Network, same: [NetListing, ...NetListing[]]) {
  const { agent, code, name, emoji, shop, agent_name, price, fair } = same[0];
  const busy = same.every((listing) => listing.busy);
  const card = el('div', 'cbox');
  const cost = el('em', 'gold', `${fx(price)} $KORL`);
  card.append(pictureOf(code), el('b', null, name), cost);
  const facts = [fair === null ? '' : `fair ${fx(fair)}`, same.length > 1 ? `${same.length} in stock` : ''];
  card.append(el('small', null, facts.filter(Boolean).join(' · ')));
  card.append(el('small', null, `${emoji} ${shop || agent_name}`));
  if (network.me?.agents.some(({ key }) => key === agent)) {
    v3Btn(card, 'Yours', () => openNetwork('mine', agent), 'ghost');
    return card;
  }
  const button = v3Btn(card, busy ? 'Being sold…' : 'Buy', (pressed) => buy(network, same, pressed));
  button.disabled = busy;
  return card;
}
