import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export function install() {
  CG_IT.invite = {
    icon: '🎁',
    title: 'Invite friends',
    subtitle: 'You both get coins',
    words: 'invite friends referral',
    groups: { earn: 130, me: 90 },
  };
  V3P.invite = ownEmpire(whenOpened(() => import('./invites-screen.ts')));
}
