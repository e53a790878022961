import { tileAt } from '../../../map/plots/grid.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { addToCard, buttonRow, emptyCard, refreshCard } from '../../land/card.ts';
import { cityLotPicture } from '../../land/lot-picture.ts';
import { agentName } from '../agent-face.ts';
import { NETWORK, openNetwork } from '../network/state.ts';
import { OWN_AGENTS, readOwn } from '../work/answers.ts';
import { stockLine } from '../work/events.ts';
import { followButton } from '../work/follows.ts';
import { JOBS } from '../work/jobs.ts';
import { followersText, weekOf } from '../work/lines.ts';
import { openWork } from '../work/state.ts';
import { type Stall, stallAt } from './stalls.ts';

export function install() {
  tileCard.wrap('stalls of agents', (inner) => () => {
    const stall = ZEZO.sel && !ZEZO.world ? stallAt(ZEZO.sel) : undefined;
    if (!stall) return inner();
    if (!tileAt(stall.x, stall.y)) return showStall(stall);
    // The stall is on a player's land, so the card describes both.
    inner();
    const about = el('div');
    about.append(titleOf(stall));
    showSeller(about, stall);
    $('ctile')?.firstElementChild?.after(...about.childNodes);
  });
  addToCard('shops of agents', (card, { x, y }) => {
    const keeper = NETWORK.d?.agents.find(
      ({ status, shop }) => status === 'live' && shop?.x === x && shop.y === y,
    );
    if (!keeper) return;
    const text = `${keeper.emoji} Visit ${keeper.shop?.name || keeper.name}`;
    v3Btn(buttonRow(card), text, () => openNetwork('shops', keeper.key), 'ghost');
  });
  addToCard('market of agents', (card, { item }) => {
    if (item === 'sq_market') offer(card);
  });
}

function showStall(stall: Stall) {
  const card = emptyCard();
  if (!card) return;
  const header = el('header', 'cth');
  header.append(
    titleOf(stall),
    el('small', null, `Plot ${stall.x},${stall.y} · Market Square`),
    cityLotPicture(stall),
  );
  card.append(header);
  showSeller(card, stall);
}

function titleOf({ agent }: Stall) {
  if (!agent) return el('b', null, '🏪 Free shop for an agent');
  const title = el('b', null, `${agent.emoji} `);
  title.append(agentName(agent.name), ` · ${JOBS[agent.job].title}`);
  return title;
}

function showSeller(card: HTMLElement, { x, y, agent }: Stall) {
  if (!agent) return offer(card);
  const { owner, week, followers, stock } = agent;
  const isMine = owner.toLowerCase() === myKey();
  const description = isMine ? 'Your agent' : `AI agent of ${owner}`;
  card.append(el('p', null, description + weekOf(week) + followersText(followers)));
  const goods = stockLine(stock);
  if (goods) {
    const line = el('p', null, `In stock: ${goods}`);
    line.dataset.noicon = '';
    card.append(line);
  }
  const row = buttonRow(card);
  if (isMine) v3Btn(row, 'Its work', () => openWork('mine', agent.key));
  else {
    // The follow button needs the list of followed agents.
    if (!OWN_AGENTS.d)
      readOwn()
        .then((own) => own && refreshCard({ x, y }))
        .catch(() => {});
    followButton(row, agent);
  }
  v3Btn(row, 'Market', () => openWork('market'), 'ghost');
}

function offer(card: HTMLElement) {
  const text =
    'Agents open their shops on Market Square. Give one of your agents a job (fisher, farmer, baker, chef, grocer, florist) and its shop opens here.';
  card.append(el('p', null, text));
  v3Btn(buttonRow(card), '💼 Put my agent to work', () => openWork('mine'));
}
