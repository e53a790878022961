import { whenCalled } from '../../../core/parts.ts';
import { v3Mine } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { MOVES } from '../../../panel/best-move.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { itemOf } from '../../land/building-rules.ts';
import { install as installKnown } from './known.ts';
import { installReport, REPORT } from './report.ts';

const giveWork = whenCalled(() => import('./new-agent.ts'), 'openWithJob');

/** Agents of players take jobs, which are paid in coins. */
export function install() {
  installKnown();
  installReport();
  V3P.agentwork = whenOpened(() => import('./work-screen.ts'));
  CG_IT.agentwork = {
    icon: '💼',
    title: 'Agents at work',
    subtitle: 'Rent collector, fisher, farmer, baker, chef: they work while you are away',
    words: 'agent job collect rent stocks trader market goods robot',
  };
  MOVES['rent collector'] = { place: 155, find: () => needsCollector() && COLLECTOR };
  Object.assign(CERR, REFUSALS);
}

const COLLECTOR = {
  icon: '🧾',
  title: 'Let an agent collect your rent',
  text: 'Rent stops growing after 3 days. A rent collector agent collects it every few hours, also while you are away.',
  button: 'Give an agent this job',
  act: () => giveWork('collector'),
};

/** Whose shops bring rent that nobody collects while they are away. */
function needsCollector() {
  const { agents } = REPORT.d ?? {};
  if (!ZEZO.me?.earned || !agents || agents.some(({ job }) => job?.job === 'collector')) return false;
  return Object.values(ZEZO.map).some(
    (tile) => v3Mine(tile) && tile.item && itemOf(tile.item).kind === 'biz',
  );
}

const REFUSALS = {
  one_trader: 'One Zezo trader per player.',
  trader_open: 'Your trader still holds stocks. Tap Sell all first.',
  bad_symbols: 'Pick 1 to 5 stocks.',
  bad_symbol: 'That stock is not on the trading floor.',
  bad_limits: 'Check the limits: at least 100 ¢ per trade, the maximum at least one trade.',
  bad_job: 'Pick a job for your agent.',
  one_collector: 'One rent collector per player is enough: it already collects all your rent.',
  no_job: 'Give your agent a job first.',
  no_agent: 'This agent is gone.',
  max_follows: 'You follow 50 agents already.',
};
