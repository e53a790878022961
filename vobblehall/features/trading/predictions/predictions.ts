import { Target } from 'lucide-static';
import { loadRound, refreshDesk, results } from '../../../core/page/page-calls.ts';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';
import { notifyOfResults } from './last-week.ts';
import { isStale, readWeek } from './week.ts';

export function install() {
  openSection('play', 'Predict', Target, 'How stocks end the week');
  tabPage('play', () => import('./predictions-page.ts'));
  loadRound.after('predictions', load);
  // The page calls this when another player signs in.
  results.after('predictions', load);
  // The page refreshes the desk every minute.
  refreshDesk.after('bells of the predictions', () => isStale() && load());
}

async function load() {
  await readWeek();
  await notifyOfResults();
}
