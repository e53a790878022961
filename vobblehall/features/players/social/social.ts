import { MAX_CHAT_LENGTH } from '../../../../records/players/chat.ts';
import { FIREWORKS_HOURS } from '../../../../records/players/name-styles.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { ownSite } from './own-site.ts';

export function install() {
  globalThis.__zezoPanel = (key, part) => {
    if (part) ZEZO.socTab = part;
    showScreen(key);
  };
  CG_IT.soc = {
    icon: '💬',
    title: 'Social',
    subtitle: 'Live chat, who is online, friends',
    words: 'chat friends social online talk emote',
    groups: { me: 70 },
  };
  V3P.soc = whenOpened(() => import('./social-screen.ts'));
  entryActions['soc:chat'] = () => {
    ZEZO.socTab = 'chat';
    showScreen('soc');
    return true;
  };
  const site = ownSite();
  Object.assign(CERR, {
    slow_down: 'Slow down a little 🙂',
    no_links: `Links are not allowed in chat${site && ` (${site} links are fine)`}.`,
    same_text: 'You just said that.',
    bad_text: `Write 1 to ${MAX_CHAT_LENGTH} characters.`,
    bad_emote: 'That emote is not available.',
    bad_channel: 'This chat does not exist.',
    fx_wait: `Your fireworks are recharging: once every ${FIREWORKS_HOURS} hours.`,
    not_owned: 'Buy this first in the Shop.',
    muted: 'Others have reported what you wrote. You can talk again tomorrow.',
    own_message: 'That message is yours.',
    no_message: 'That message is gone.',
    report_limit: 'You have reported a lot today. You can do so again tomorrow.',
  });
}
