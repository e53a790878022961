import { MAX_LENGTHS } from '../../../../records/players/profiles.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { moreSettings } from '../../settings/game-choices.ts';
import { showBlocked } from './blocked.ts';
import { inboxChanged } from './inbox-news.ts';

export function install() {
  Object.assign(CERR, {
    you_blocked: 'You have blocked this player. Unblock them first.',
    bad_msg: `Write 1 to ${MAX_LENGTHS.message} characters.`,
    wait_reply: 'Wait for a reply before you send more messages.',
  });
  CG_IT.social = {
    icon: '💬',
    title: 'Messages',
    subtitle: 'Chats and follow requests',
    words: 'messages dm inbox',
    groups: { me: 120 },
  };
  moreSettings.after('blocked players', showBlocked);
  V3P.social = whenOpened(() => import('./inbox-screen.ts'));
  inboxChanged.after('inbox screen', () => refreshScreen('social'));
}
