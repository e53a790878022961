import { MAX_LOAN_OFFERS } from '../../../records/clans/own-clan.ts';
import { slot } from '../../core/slot.ts';
import { pictureArrived } from '../../map/pictures/sprites.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { entryActions } from '../../panel/menu/menu.ts';
import { CG_IT } from '../../panel/menu/menu-entries.ts';
import { ownEmpire } from '../../panel/own-empire.ts';
import { refreshScreen, showScreen, V3P } from '../../panel/screens.ts';
import { followPart } from '../../panel/scrolling/scroll-into-view.ts';
import { whenOpened } from '../../panel/when-opened.ts';

export const clanScreen = slot(whenOpened(() => import('./clan-screen.ts')));

export function install() {
  Object.assign(CERR, REFUSALS);
  CG_IT.clan = {
    icon: '🛡️',
    title: 'Clan',
    subtitle: 'Your clan district and HQ',
    words: 'clan team guild',
    groups: { me: 80 },
    picture: 'hq1',
  };
  V3P.clan = ownEmpire(clanScreen);
  // Notices about loans lead here, as the loans are below the clan's house.
  entryActions['clan:loans'] = () => {
    showScreen('clan');
    followPart('.cloans');
    return true;
  };
  pictureArrived.after('clan', () => refreshScreen('clan'));
  CERR.hq_finished = 'Your clan HQ has reached its highest level.';
}

const REFUSALS = {
  not_in_your_clan: 'You can only lend to members of your clan.',
  not_yourself: "You can't lend to yourself.",
  bad_terms: 'Check the amount, interest and term.',
  interest_high: 'That is too much interest for one of you yet. Try less.',
  too_many_offers: `You have ${MAX_LOAN_OFFERS} open offers already.`,
  no_offer: 'This offer is no longer open.',
  lender_short: "The lender doesn't have the coins anymore.",
  no_loan: 'This loan is already closed.',
  not_yet: 'You can collect once the loan is overdue.',
};
