import { closeOverlaysFirst } from '../../core/notices.ts';
import { whenCalled } from '../../core/parts.ts';
import { slot } from '../../core/slot.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { solutions } from '../../map/sync/refusing.ts';
import { showKorlFold } from '../../panel/about-korl.ts';
import { openInCity } from '../../panel/in-the-city.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { V3P } from '../../panel/screens.ts';
import { whenOpened } from '../../panel/when-opened.ts';
import { homePlaces } from '../home-screen/home.ts';
import { showPower } from './korl-power.ts';
import { LOCK } from './locks/lock-contract.ts';
import { paidFor } from './payments/paid-for.ts';
import { discountLine, TLWON, tlwdBox, tlwdLoad } from './wallet-discount.ts';
import { showStreak } from './wallet-streak.ts';

const countAgain = whenCalled(() => import('./linking.ts'), 'v3Fn');
const linkHere = whenCalled(() => import('./linking.ts'), 'linkHere');

/** The screen of the holder perks. Features add their boxes below. */
export const v3Holder = slot(whenOpened(() => import('./holder-screen.ts')));

export function install() {
  globalThis.__tlwd = () => tlwdLoad().then(() => ({ on: TLWON }));
  globalThis.__tlwdBox = tlwdBox;
  CERR.no_wallet = 'Link your wallet first (Holder perks).';
  solutions.no_wallet = () => ({ action: { text: 'Link my wallet', press: linkHere } });
  const toPerks = { text: 'Holder perks', press: () => openInCity('holder') };
  solutions.holder_only = () => ({ action: closeOverlaysFirst(toPerks) });
  CERR.wallet_first = 'Use your KORL Wallet today first (a swap or a send), then claim.';
  CG_IT.holder = {
    icon: '🐋',
    title: 'Holder perks',
    subtitle: 'Link your wallet, lock for a boost',
    groups: { korl: 80 },
    picture: 'lt_whaletower',
  };
  // For locks that are only confirmed on a later visit.
  paidFor.after('locked $KORL', ({ thing }) => thing === LOCK && void countAgain({ action: 'me' }));
  V3P.holder = ownEmpire(v3Holder);
  showKorlFold.wrap('wallet discount', (inner) => (body) => {
    body.append(discountLine());
    inner(body);
  });
  Object.assign(homePlaces, {
    'korl power': showPower,
    'wallet streak': showStreak,
    // Hidden with the discount, as every payment then mentions it.
    'wallet discount': (part) => TLWON || tlwdBox(part),
  } satisfies typeof homePlaces);
}
