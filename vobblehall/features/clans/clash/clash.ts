import { challengeRules, clashRules } from '../../../../records/clans/clash.ts';
import { clearOnPlayerChange } from '../../../core/answer-cache.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { eventSources } from '../../home-screen/happenings.ts';
import { waiting } from '../../home-screen/season-row.ts';
import { CS } from './state.ts';
import { clashEvents, countClashActions } from './whats-on.ts';

export function install() {
  V3P.clash = whenOpened(() => import('./clash-screen.ts'));
  CG_IT.clash = {
    icon: '⚔️',
    title: 'Clan Clash',
    mark: 'NEW',
    subtitle: `Clan against clan for ${clashRules.hours} hours`,
    words: 'fight battle war duel attack castle',
    groups: { compete: 50, me: 150 },
    picture: 'hq2',
  };
  eventSources.clash = clashEvents;
  waiting.clash = { hint: 'Waiting for you', count: countClashActions };
  for (const [code, text] of Object.entries(refusals)) CERR[code] ??= text;
  clearOnPlayerChange('clan clash', CS);
}

const refusals = {
  not_officer: 'Only the leader or an officer of the clan can do that.',
  no_such_clan: 'That clan does not exist.',
  clash_size_them: `That clan is not full enough to fight: ${clashRules.need} of the ${clashRules.cap} places are needed.`,
  clash_size: `Your clan needs at least ${clashRules.need} of its ${clashRules.cap} places filled to fight.`,
  clash_busy_them: 'That clan is already fighting another clan.',
  clash_busy: 'Your clan is already in a clash.',
  clash_open: 'There is already a challenge between your two clans.',
  clash_many: `Your clan has ${challengeRules.openAtATime} challenges waiting. Take one back first.`,
  clash_gone: 'That challenge is gone.',
  no_clash: 'Your clan is not in a clash right now, or you joined after it started.',
  clash_over: 'This clash is over.',
  clash_rest: 'No attacks left. You get new ones every 24 hours of the clash.',
};
