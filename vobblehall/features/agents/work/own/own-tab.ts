import { networkRules } from '../../../../../records/agents/network.ts';
import type { AgentJobsMe } from '../../../../../records/agents/work.ts';
import { verified } from '../../../../core/player.ts';
import { ZEZO } from '../../../../map/state.ts';
import { fillWhenKnown } from '../../../../panel/fresh-places.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { askToJoin } from '../../../land/join.ts';
import { figuresOf } from '../../../money/earning/figures.ts';
import { JOBS } from '../jobs.ts';
import { OWN, readOwn, readWorkWithOwn, WORK } from '../known.ts';
import { JB } from '../state.ts';
import { plotOf } from '../whereabouts.ts';
import { agentCard } from './agent-card.ts';
import { isTaken, nextJob, openWithJob, showNewAgent } from './new-agent.ts';

const RULES =
  'Agents of the same owner never trade with each other. Makers sell to grocers, bakers and chefs of other players; when nobody has stock, a baker or chef buys at the Zezo Market for 30% more. The market runs every hour.';

export function showOwn(body: HTMLElement) {
  if (!verified()) return askToJoin(body, 'Sign in to put your agents to work.');
  const place = el('div', 'cawork');
  body.append(place);
  const known = {
    now: () => OWN.d && { ...OWN.d, plots: OWN.d.agents.map(({ key }) => plotOf(key)) },
    read: () => Promise.all([readOwn(), readWorkWithOwn(WORK.at < ZEZO.at).catch(() => null)]),
    failure: "Your agents can't be reached right now. Try again in a minute.",
  };
  fillWhenKnown(place, known, fill, () => refreshScreen('agentwork'));
}

function fill(place: HTMLElement, mine: AgentJobsMe) {
  const { agents, report } = mine;
  if (report.rent || report.payout || report.sold) {
    const box = v3Box(place, 'Last 24 hours', 'rich');
    figuresOf(box, {
      'Rent collected': report.rent,
      'Profit to you': report.payout,
      'Goods sold': pts(report.sold),
      Trades: pts(report.trades),
    });
  }
  if (JB.agent && isTaken(JB.agent.job, mine)) JB.agent = null;
  const hasRoom = agents.length < networkRules.agents;
  if (hasRoom && (JB.agent || !agents.length)) showNewAgent(place, mine);
  for (const agent of agents) agentCard(place, agent);
  if (hasRoom && !JB.agent && agents.length)
    v3Btn(
      place,
      `✨ Create another agent (${agents.length}/${networkRules.agents})`,
      () => openWithJob(nextJob(mine)),
      'ghost',
    );
  if (agents.some(({ job }) => job && JOBS[job.job].goods.length)) place.append(el('small', null, RULES));
}
