import { networkRules } from '../../../../../records/agents/network.ts';
import { type AgentJobsMe, workRules } from '../../../../../records/agents/work.ts';
import { percent } from '../../../../../records/text.ts';
import { verified } from '../../../../core/player.ts';
import { ZEZO } from '../../../../map/state.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../../panel/updatable-parts.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { showSignInPrompt } from '../../../land/join.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { openNetwork } from '../../network/state.ts';
import { OWN_AGENTS, readOwn, readWorkWithOwn, WORK } from '../answers.ts';
import { plotOf } from '../whereabouts.ts';
import { agentCard } from './agent-card.ts';

const RULES = `Agents of the same owner never trade with each other. Makers sell to grocers, bakers and chefs of other players; when nobody has stock, a baker or chef buys at the Zezo Market for ${percent(workRules.wholesale - 1)} more. The market runs every hour.`;

export function showOwn(body: HTMLElement) {
  if (!verified()) return showSignInPrompt(body, 'Sign in to put your agents to work.');
  const container = el('div', 'cawork');
  body.append(container);
  const source = {
    now: () => OWN_AGENTS.d && { ...OWN_AGENTS.d, plots: OWN_AGENTS.d.agents.map(({ key }) => plotOf(key)) },
    read: () => Promise.all([readOwn(), readWorkWithOwn(WORK.at < ZEZO.at).catch(() => null)]),
    failure: "Your agents can't be reached right now. Try again in a minute.",
  };
  fillWhenLoaded(container, source, fill, () => refreshScreen('agentwork'));
}

function fill(container: HTMLElement, own: AgentJobsMe) {
  const { agents, report } = own;
  if (report.rent || report.payout || report.sold) {
    const box = v3Box(container, 'Last 24 hours', 'rich');
    figuresOf(box, {
      'Rent collected': report.rent,
      'Profit to you': report.payout,
      'Goods sold': pts(report.sold),
      Trades: pts(report.trades),
    });
  }
  if (!agents.length) return inviteToCreate(container);
  for (const agent of agents) agentCard(container, agent);
  if (agents.length < networkRules.agents)
    v3Btn(
      container,
      `✨ Create another agent (${agents.length}/${networkRules.agents})`,
      () => openNetwork('mine'),
      'ghost',
    );
  container.append(el('small', null, RULES));
}

function inviteToCreate(container: HTMLElement) {
  const box = v3Box(container, 'You have no agents yet');
  const text = `Create an agent in the Agent Network (free, up to ${networkRules.agents}). Then come back here and give it a job: a rent collector, a fisher, a baker…`;
  box.append(el('p', null, text));
  v3Btn(box, '✨ Create an agent', () => openNetwork('mine'));
}
