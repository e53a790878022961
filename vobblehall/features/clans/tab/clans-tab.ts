import { tabPage } from '../../../core/page/tab-page.ts';
import { go } from '../../../core/page/tabs.ts';
import { isX } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { MOVES } from '../../../panel/best-move.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { ofPrizes } from '../../../shared/real.ts';
import { followInvitation } from './moves.ts';
import { CL } from './state.ts';

/** Adds the clans tab, with the player's clan, the weekly battle, and ways to join or found one. */
export function install() {
  CG_IT.clans = {
    icon: '⚔️',
    title: 'Clans',
    subtitle: ofPrizes('Join a clan and battle for the weekly prize', 'Join a clan and battle every week'),
    groups: { compete: 80 },
    picture: 'hq3',
  };
  entryActions.clans = () => {
    go('clans');
    return true;
  };
  // Opens the player's own clan, even if they joined it from a list.
  entryActions['clans:mine'] = () => {
    CL.v = 'mine';
    go('clans');
    return true;
  };
  entryActions['clans:members'] = () => {
    Object.assign(CL, { v: 'mine', sub: 'mem' });
    go('clans');
    return true;
  };
  entryActions['clans:find'] = () => {
    CL.v = 'find';
    go('clans');
    return true;
  };
  followInvitation();
  tabPage('clans', () => import('./clans-page.ts'));
  MOVES.clan = {
    place: 160,
    find: ({ clan }) =>
      !clan &&
      isX() && {
        icon: '🛡️',
        title: 'Join a clan',
        text: 'A clan gives you a district and a shared HQ.',
        button: 'Find a clan',
        act: () => cgGo('clans:find'),
      },
  };
}
