import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { counted, timeUntil } from '../../../shared/format.ts';
import { eventSources } from '../../home-screen/happenings.ts';
import { SS, ssLoad } from './season-state.ts';

/** Adds the monthly season: 30 levels, each with a reward in coins. */
export function install() {
  CERR.season_none ??= 'Nothing to collect yet. Play to reach the next level.';
  CG_IT.season = {
    icon: '🏁',
    title: 'Season track',
    mark: 'NEW',
    subtitle: 'Level up every month, coins per level',
    words: 'pass month xp track levels',
    groups: { earn: 10, compete: 60 },
  };
  V3P.season = whenOpened(() => import('./season-screen.ts'));
  eventSources.season = async () => {
    const { signed_in, level, open, ends_at } = await ssLoad();
    return [
      {
        icon: '🏁',
        title: `Season track${signed_in ? ` · level ${level}` : ''}`,
        line: () => `Ends in ${timeUntil(ends_at)}${open ? ` · ${counted(open, 'reward')} to collect` : ''}`,
        go: { text: 'Open', press: () => showScreen('season') },
      },
    ];
  };
  clearOnPlayerChange('season', SS);
}
