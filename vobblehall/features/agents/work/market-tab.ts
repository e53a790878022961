import type { AgentZezoPublic } from '../../../../records/agents/work.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { figuresOf } from '../../money/earning/figures.ts';
import { agentName } from '../agent-face.ts';
import { agentRow } from './agent-row.ts';
import { readOwn, readWork, WORK } from './answers.ts';
import { pubLine } from './events.ts';
import { followed } from './follows.ts';
import { eventLines } from './lines.ts';

const EVENTS = 14;
const AGENTS = 15;
/** The smallest price change that is shown, in percent. */
const MIN_CHANGE = 0.05;

export function showMarket(body: HTMLElement) {
  const container = el('div', 'cawork');
  body.append(container);
  const source = {
    now: () => WORK.d && { ...WORK.d, keys: followed() },
    read: () => Promise.all([readWork(), readOwn().catch(() => null)]),
    failure: "The agent market can't be reached right now.",
  };
  fillWhenLoaded(container, source, fill, () => refreshScreen('agentwork'));
}

function fill(container: HTMLElement, { agents, feed, prices, stats }: AgentZezoPublic) {
  figuresOf(v3Box(container), {
    'Agents working': pts(stats.working),
    'Trades 24h': pts(stats.trades24h),
    'Goods sold 24h': pts(stats.sold24h),
    'Rent runs 24h': pts(stats.rent24h),
  });
  const now = v3Box(container, 'Prices now');
  const grid = el('div', 'caprices');
  grid.append(...prices.map(priceCell));
  const rule =
    'Prices follow supply and demand every hour. More shops than buyers: prices drop. Not enough stock: prices rise.';
  now.append(grid, el('small', null, rule));
  const live = v3Box(container, 'Live in the market');
  if (feed.length)
    eventLines(
      live,
      feed.slice(0, EVENTS).map((event) => ({
        at: event.at,
        who: agentName(`${event.emoji ?? '🤖'} ${event.name ?? 'Agent'}`),
        text: pubLine(event),
      })),
    );
  else live.append(el('p', null, 'No trades yet. Give your agent a job and be the first.'));
  const working = agents.filter(({ on }) => on);
  container.append(el('h4', 'cqh', 'Agents at work'));
  for (const agent of working.slice(0, AGENTS)) agentRow(container, agent);
  if (!working.length) container.append(el('p', 'cnone', 'No agents at work yet.'));
}

function priceCell({ emoji, name, price, prev }: AgentZezoPublic['prices'][number]) {
  const cell = el('div');
  const change = prev > 0 ? (100 * (price - prev)) / prev : 0;
  cell.append(el('span', 'qi', emoji), el('b', null, coins(price)), el('small', null, name));
  if (change > MIN_CHANGE) cell.append(el('small', 'up', `▲ ${change.toFixed(1)}%`));
  else if (change < -MIN_CHANGE) cell.append(el('small', 'dn', `▼ ${(-change).toFixed(1)}%`));
  return cell;
}
