import { CONTEST_VOTES } from '../../../records/contests/build-contest.ts';
import { rpc } from '../../core/backend.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { timeUntil } from '../../shared/format.ts';
import { eventSources } from '../home-screen/happenings.ts';

/** Adds the build contest, if the game has a builder. */
export function install() {
  if (!V3P.builder) return;
  Object.assign(CERR, REFUSALS);
  V3P.contest = whenOpened(() => import('./build-contest-screen.ts'));
  CG_IT.contest = {
    icon: '🏆',
    title: 'Build contest',
    subtitle: 'Weekly prize for the best build',
    words: 'theme vote creation prize',
    groups: { build: 110 },
    picture: 'mansion',
  };
  eventSources.contest = async () => {
    const { theme, ends } = await rpc('empire_contest');
    return [
      {
        icon: '🏆',
        title: `Build contest · ${theme.t}`,
        line: () => `Ends in ${timeUntil(ends)}`,
        at: Date.parse(ends),
        go: { text: 'See it', press: () => showScreen('contest') },
      },
    ];
  };
}

const REFUSALS = {
  no_votes: `You used your ${CONTEST_VOTES} votes this week.`,
  own_entry: "You can't vote for yourself.",
  entry_gone: 'This entry has just changed. Have another look.',
  entered_already: 'This one is in the contest already.',
};
