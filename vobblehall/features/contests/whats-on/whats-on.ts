import { meetupRules } from '../../../../records/clans/meetups.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { whenOpened } from '../../../panel/when-opened.ts';

const refusals = {
  meetup_kind: 'Choose a kind of meetup and a map.',
  meetup_time: `Pick a time between ${meetupRules.minutesAhead} minutes and ${meetupRules.daysAhead} days from now.`,
  meetup_many: `Your clan already has ${meetupRules.perClan} meetups planned.`,
  meetup_gone: 'That meetup is over or was removed.',
};

export function install() {
  CG_IT.events = {
    icon: '📅',
    title: "What's on",
    mark: 'NEW',
    subtitle: 'Countdowns, clan fights and meetups',
    words: 'calendar event meetup party meet countdown today',
    groups: { compete: 70, me: 160 },
  };
  V3P.events = whenOpened(() => import('./events-screen.ts'));
  // Notices about meetups lead here. Until the list is loaded, only its heading exists.
  entryActions['events:meetups'] = () => {
    showScreen('events');
    followPart('.cmeetups > :is(ul, p)');
    return true;
  };
  Object.assign(CERR, refusals);
}
