import { MAX_BUILD_PARTNERS } from '../../../../records/players/build-partners.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { showScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { hoodScreen } from '../neighbours/hood.ts';
import { neighbourButtons } from '../neighbours/neighbour-buttons.ts';
import { iconButton } from '../social/player-buttons.ts';
import { isAmong, PT, setPartner } from './partners.ts';

export function install() {
  hoodScreen.after(
    'build partners',
    whenOpened(() => import('./partners-screen.ts')),
  );
  // A notice links to this part, which is far down on the screen.
  entryActions['hood:partners'] = () => {
    showScreen('hood');
    followPart('.cbuilders');
    return true;
  };
  neighbourButtons.after('build partners', (row, { h }) => {
    const isPartner = isAmong(PT.partners, h);
    // AI players can't be build partners.
    if (!isPartner && !isAmong(PT.near, h)) return;
    const title = isPartner ? 'Remove as build partner' : `Let ${h} build on your empty plots`;
    iconButton(row, isPartner ? '✓ Partner' : '👷 Partner', title, (button) =>
      setPartner(h, !isPartner, button),
    );
  });
  Object.assign(CERR, {
    not_partner: 'You are not a build partner of this player.',
    max_partners: `You have ${MAX_BUILD_PARTNERS} build partners already. Remove one first.`,
    friend_level: "The owner's empire level is too low for that building.",
    friend_plot_sold: 'This plot is for sale right now.',
    friend_shop_plot: "This plot is kept for the owner's first shop. Build a shop here, or use another plot.",
  });
}
