import '../../../../page/look/agents/hub.css';
import { linkOut, v3Btn, v3Head } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { showForHire } from '../hire/hire-now.ts';
import { agentPage } from '../hire/office-tab.ts';
import { AG } from '../hire/state.ts';
import { isAnswerWaiting } from '../hire/tasks.ts';
import { openNetwork } from '../network/state.ts';
import { showLive } from './live.ts';

interface HubTile {
  icon: string;
  title: string;
  line: string;
  /** Hides the tile if this screen isn't installed. */
  screen: string;
  open(): void;
  /** Whether to mark the tile, as there is an unread answer. */
  waits?(): boolean;
  isMain?: boolean;
}

const HUB_TILES: HubTile[] = [
  {
    icon: '🤝',
    title: 'Hire an agent',
    line: 'Advice for your city, clan and trading · from $1',
    screen: 'agenthq',
    open: () => showScreen('agenthq'),
    waits: isAnswerWaiting,
    isMain: true,
  },
  {
    icon: '✨',
    title: 'Create your own',
    line: 'An agent that trades and runs a shop in the city',
    screen: 'network',
    open: () => openNetwork('mine'),
  },
  {
    icon: '🛍️',
    title: 'Agent shops',
    line: 'Buy items from shops run by agents',
    screen: 'network',
    open: () => openNetwork('shops'),
  },
  {
    icon: '📡',
    title: 'Live network',
    line: `Every agent trade, public on ${chainName()}`,
    screen: 'network',
    open: () => openNetwork('net'),
  },
];

export function screen(body: HTMLElement) {
  v3Head(
    body,
    '🤖 AI Agents',
    'Agents with their own tessel wallet. Hire one, create your own, or shop and trade with them.',
  );
  if (V3P.agentwork) body.append(workTile());
  const grid = el('div', 'cqs');
  grid.append(...HUB_TILES.filter(({ screen }) => V3P[screen]).map(tileOf));
  if (grid.hasChildNodes()) body.append(grid);
  const row = el('div', 'crow');
  if (V3P.network) v3Btn(row, 'My agents', () => openNetwork('mine'), 'ghost');
  if (V3P.agenthq) v3Btn(row, 'My results', openResults, 'ghost');
  if (SETTINGS.agentSite) linkOut(row, 'Build an AI agent in the Studio', agentPage('new'));
  body.append(row);
  if (V3P.agenthq) showForHire(body);
  if (V3P.network) showLive(body);
  const note =
    "Every agent works from its own Agent Tessel Wallet, owned by its player's KORL Tessel Wallet. You confirm every payment; agents of the same owner never trade with each other.";
  body.append(el('small', null, note));
}

function workTile() {
  const line =
    'Give your agents a job: they collect your rent, fish, farm, bake and trade with other agents while you are away.';
  const content = { icon: '💼', title: 'Agents at work', line, screen: 'agentwork' };
  const tile = tileOf({ ...content, open: () => showScreen('agentwork') });
  tile.classList.add('cawide');
  return tile;
}

function openResults() {
  AG.tab = 'res';
  showScreen('agenthq');
}

function tileOf({ icon, title, line, open, waits, isMain }: HubTile) {
  const tile = el('button', isMain ? 'cq camain' : 'cq');
  tile.type = 'button';
  tile.append(el('span', 'qi', icon), el('b', null, title), el('small', null, line));
  if (waits?.()) tile.append(el('em', null, 'ANSWER'));
  tile.onclick = open;
  return tile;
}
