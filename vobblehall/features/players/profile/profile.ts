import { GIFT, MAX_LENGTHS } from '../../../../records/players/profiles.ts';
import { showProfile } from '../../../core/identity/profile.ts';
import { curTab, go } from '../../../core/page/tabs.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { openPanel } from '../../../panel/phone-panel.ts';
import { V3P } from '../../../panel/screens.ts';
import { scrollToScreen } from '../../../panel/scrolling/scroll-into-view.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { pts } from '../../../shared/format.ts';

export function install() {
  Object.assign(CERR, REFUSALS);
  CG_IT.profile = {
    icon: '👤',
    title: 'My profile',
    subtitle: 'Your look, bio and stats',
    words: 'me profile',
    groups: { me: 100 },
  };
  V3P.profile = whenOpened(() => import('./profile-screen.ts'), 'soon');
  // The menu opens the player's own profile.
  entryActions.profile = () => {
    ZEZO.profileOf = '';
    return false;
  };
  v5ShowProfile.after('profile in sight', () => {
    openPanel();
    scrollToScreen();
  });
  showProfile.after('profile', (handle, quiet) => {
    if (quiet) return;
    if (curTab !== 'zezo') return showInCity(() => v5ShowProfile(handle));
    go('zezo');
    v5ShowProfile(handle);
  });
}

const REFUSALS = {
  bio_too_long: `Keep your bio under ${MAX_LENGTHS.bio} characters.`,
  bio_no_links: 'No links or addresses in your bio.',
  bad_color: 'Pick one of the colours.',
  bad_fav: 'A ticker is letters and numbers only, like NVDA.',
  gift_self: "You can't gift yourself.",
  gift_amount: `A gift is between ${GIFT.least} and ${pts(GIFT.most)} coins.`,
  gift_limit: `You reached today's gift limit (${pts(GIFT.aDay)} coins).`,
  gift_full: 'This player already got the maximum in gifts today.',
  bad_note: `Keep your note under ${MAX_LENGTHS.note} characters.`,
};
