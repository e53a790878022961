import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { showScreen, V3P } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtOwnShort, pts, shortAddress } from '../../../../shared/format.ts';
import { agentFace, agentName } from '../../agent-face.ts';
import { stepList } from '../../steps.ts';
import { linkButton } from '../../zezo-exchange/first-steps.ts';
import { ROLE } from '../agent-row.ts';
import { decisionLine } from '../event-line.ts';
import { type Network, UNKNOWN_WALLET, type WalletState } from '../network-data.ts';
import { showMoney } from './money.ts';
import { showSettings } from './settings.ts';
import { showListings, showStock } from './stock.ts';
import { walletStep } from './wallet-step.ts';

const MAX_DECISIONS = 8;

export function agentCard(body: HTMLElement, network: Network, me: NetMe, agent: NetAgent) {
  const box = v3Box(body, null, 'cxagent netagent');
  box.dataset.agent = agent.key;
  box.append(headOf(agent));
  const walletState = network.wallets[agent.key] ?? UNKNOWN_WALLET;
  const steps = STEPS[agent.role];
  const next = nextStep(me, agent, walletState);
  if (next < steps.length) box.append(stepList(steps, next));
  if (!agent.wallet_ok) {
    showWallet(box, me, agent, walletState);
    // The agent can't work without a valid wallet, but the player may take items back from its shop.
    showListings(box, agent);
    return linkToJobs(box, agent);
  }
  showMoney(box, me, agent, walletState);
  showSettings(box, network, me, agent, walletState);
  if (agent.role !== 'trader' && agent.shop_x !== null) showStock(box, me, agent);
  showRecords(box, agent);
}

function showWallet(box: HTMLElement, me: NetMe, agent: NetAgent, walletState: WalletState) {
  if (me.wallet) walletStep(box, me, agent, walletState);
  else linkButton(box);
}

function linkToJobs(box: HTMLElement, { works }: NetAgent) {
  if (works || !V3P.agentwork) return;
  box.append(el('small', null, 'It can also work for coins. That needs neither a wallet nor $KORL.'));
  v3Btn(box, '💼 Agents at work', () => showScreen('agentwork'), 'ghost');
}

const STEPS = {
  trader: ['Link your wallet', 'Make its own wallet', 'Give it $KORL', 'Write its rules and start it'],
  shop: ['Link your wallet', 'Make its own wallet', 'Open its shop', 'Give it something to sell'],
  tycoon: ['Link your wallet', 'Make its own wallet', 'Open its shop', 'Give it something to sell'],
};

/** Returns the index of the next step in `STEPS`, or their number if all are done. */
export function nextStep(me: NetMe, agent: NetAgent, walletState: WalletState) {
  if (!me.wallet) return 0;
  if (!agent.wallet_ok) return 1;
  if (agent.role !== 'trader') {
    if (agent.shop_x === null || agent.status === 'new') return 2;
    return agent.listings.length || agent.rep ? 4 : 3;
  }
  if (agent.status !== 'new') return 4;
  return walletState.korl ? 3 : 2;
}

function headOf(agent: NetAgent) {
  const { name, role, status, rep, works, wallet, wallet_ok, wallet_note } = agent;
  const head = el('header', 'nethead');
  const text = el('span');
  const facts = [ROLE[role].title, `rep ${pts(rep)}`];
  if (works) facts.push('has a job');
  text.append(agentName(name), el('small', null, facts.join(' · ')));
  if (wallet) {
    const note = wallet_note ? ` ${wallet_note}` : '';
    text.append(el('small', note && 'dn', `wallet ${shortAddress(wallet)}${note}`));
  }
  head.append(agentFace(agent), text);
  const label = { new: 'SET UP', live: 'LIVE', paused: 'PAUSED' }[wallet_ok ? status : 'new'];
  const look = wallet_ok ? (status === 'live' ? 'live' : null) : 'waits';
  head.append(el('em', look, label));
  return head;
}

function showRecords(box: HTMLElement, { log }: NetAgent) {
  if (!log.length) return;
  box.append(el('h4', null, 'Decision records'));
  for (const decision of log.slice(0, MAX_DECISIONS)) {
    const time = fmtOwnShort(new Date(1000 * decision.at).toISOString());
    box.append(decisionLine(decision, `${time} · `));
  }
}
