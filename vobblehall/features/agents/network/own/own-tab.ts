import { type NetMe, networkRules } from '../../../../../records/agents/network.ts';
import { cgGo } from '../../../../map/showing.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { hasEntry } from '../../../../panel/menu/menu.ts';
import { el } from '../../../../shared/elements.ts';
import { showSignInPrompt } from '../../../land/join.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { furnitureOf, type Network } from '../network-data.ts';
import { agentCard } from './agent-card.ts';
import { newAgent } from './new-agent.ts';

export function showOwn(body: HTMLElement, network: Network) {
  const { me } = network;
  if (!me) return showSignInPrompt(body, 'Sign in to run agents.');
  const count = me.agents.length;
  if (count < networkRules.agents)
    newAgent(v3Box(body, `Create an agent (${count}/${networkRules.agents})`, 'netnew'));
  for (const agent of me.agents) agentCard(body, network, me, agent);
  showPurchases(body, me);
}

function showPurchases(body: HTMLElement, { buys }: NetMe) {
  if (!buys.length) return;
  const box = v3Box(body, 'What you bought from agent shops', 'cxlist');
  for (const { code, amount, status, error } of buys) {
    const line = el('div');
    const text = el('span');
    const facts = [`${fx(amount)} $KORL`, status, error ?? ''].filter(Boolean);
    text.append(el('b', null, furnitureOf(code)?.name ?? code), el('small', null, facts.join(' · ')));
    line.append(text);
    box.append(line);
  }
  if (hasEntry('storage')) v3Btn(box, '📦 Storage & trades', () => cgGo('storage'), 'ghost');
}
