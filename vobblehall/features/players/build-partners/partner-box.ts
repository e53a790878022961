import { CERR } from '../../../map/sync/action-errors.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { hoodPanel } from '../neighbours/hood.ts';
import { waysToNeighbour } from '../neighbours/ways.ts';
import { wayTo } from '../social/ways.ts';
import { isAmong, PT, setPartner } from './partners.ts';

/** On the neighbours' screen: who may build on the player's land. */
export function install() {
  hoodPanel.after(
    'build partners',
    whenOpened(() => import('./partners-panel.ts')),
  );
  waysToNeighbour.after('build partners', (ways, { h }) => {
    const isPartner = isAmong(PT.partners, h);
    // Neighbours who came with the city keep to their own land.
    if (!isPartner && !isAmong(PT.near, h)) return;
    const title = isPartner ? 'Remove as build partner' : `Let ${h} build on your empty plots`;
    wayTo(ways, isPartner ? '✓👷' : '👷', title, (button) => setPartner(h, !isPartner, button));
  });
  Object.assign(CERR, {
    not_partner: 'You are not a build partner of this player.',
    max_partners: 'You have 10 build partners already. Remove one first.',
    friend_level: "The owner's empire level is too low for that building.",
    friend_plot_sold: 'This plot is for sale right now.',
    friend_shop_plot: "This plot is kept for the owner's first shop. Build a shop here, or use another plot.",
  });
}
