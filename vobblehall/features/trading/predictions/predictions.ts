import { Target } from 'lucide-static';
import { loadRound, refreshDesk, results } from '../../../core/page/page-calls.ts';
import { tabPage } from '../../../core/page/tab-page.ts';
import { openSection } from '../section.ts';
import { tellResults } from './last-week.ts';
import { isOver, readWeek } from './week.ts';

/** The weekly stock predictions. Their page comes when somebody opens it. */
export function install() {
  openSection('play', 'Predict', Target, 'How stocks end the week');
  tabPage('play', () => import('./predictions-page.ts'));
  loadRound.after('predictions', load);
  // The page asks for the results when somebody else plays.
  results.after('predictions', load);
  // It refreshes the desk every minute.
  refreshDesk.after('bells of the predictions', () => isOver() && load());
}

async function load() {
  await readWeek();
  await tellResults();
}
