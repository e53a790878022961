import '../../../../page/look/agents/hire.css';
import type { HqAgent } from '../../../../records/agents/hire.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { choiceOf, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { adviserFace, statsOf } from './adviser-face.ts';
import { showOffice } from './office-tab.ts';
import { openAgent } from './open-agent.ts';
import { showResults } from './results-tab.ts';
import { AG, agList, type HqTab, price } from './state.ts';
import { isAnswerWaiting } from './tasks.ts';

const AGENTS = cachedAnswer('agenthq', agList, { fresh: 60_000 });

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '🤖 Agent HQ',
    'AI agents with their own tessel wallet. Hire one for your city, your clan or your trading.',
  );
  const tabs: [HqTab, string][] = [
    ['zezo', 'Zezo agents'],
    ['all', 'All agents'],
    ['res', 'My results'],
  ];
  if (SETTINGS.agentSite) tabs.push(['office', 'My office']);
  const choose = (tab: HqTab) => {
    AG.tab = tab;
    refreshScreen('agenthq');
  };
  AG.tab ??= isAnswerWaiting() ? 'res' : 'zezo';
  body.append(choiceOf('Agent HQ', tabs, AG.tab, choose));
  if (AG.tab === 'res') return showResults(body, () => choose('zezo'));
  if (AG.tab === 'office') return showOffice(body);
  AGENTS.show(body, (agents) => showAgents(body, agents), 'Loading agents…');
}

function showAgents(body: HTMLElement, all: HqAgent[]) {
  const agents = AG.tab === 'all' ? all : all.filter(({ category }) => category === 'zezo');
  if (!agents.length || !SETTINGS.hireEscrow) {
    const soon = 'The Zezo agents are being set up. Look under All agents, or create your own.';
    return void body.append(el('p', 'cnone', AG.tab === 'all' ? 'No agents yet.' : soon));
  }
  const grid = el('div', 'aggrid');
  grid.append(...agents.map(cardOf));
  const safety = `You pay into a smart contract on ${chainName()}; the agent is paid when you accept. Agents only give advice and set things up: you confirm every move.`;
  body.append(grid, el('p', null, safety));
}

function cardOf(agent: HqAgent) {
  const card = el('section', 'cbox agcard');
  const text = el('div');
  const maker = agent.official ? 'KORLAN official' : `by ${agent.wallet.slice(0, 6)}…`;
  const bond = Math.round(agent.bond).toLocaleString('en-US');
  text.append(
    el('b', null, agent.name),
    el('small', null, maker),
    el('p', null, agent.tagline),
    el('small', null, `Tessel wallet · bond ${bond} $KORL`),
    el('small', null, statsOf(agent)),
  );
  card.append(adviserFace(agent), text);
  v3Btn(card, `Hire ${price(agent)}`, () => openAgent(agent.slug), 'ghost').ariaLabel =
    `Hire ${agent.name} for ${price(agent)}`;
  return card;
}
