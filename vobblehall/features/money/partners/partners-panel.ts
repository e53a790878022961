import type { MeRecord } from '../../../../records/city.ts';
import {
  MAX_BUSINESS_PARTNERS,
  MAX_SHARED_PERCENT,
  SHARE_LIMITS,
} from '../../../../records/money/partners.ts';
import { CERR, refusalsOf } from '../../../map/sync/action-errors.ts';
import { MOVES, type Move } from '../../../panel/best-move.ts';
import { coins } from '../../../panel/coins.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { itemOf } from '../../land/building-rules.ts';
import { reservedForShop } from '../../land/new-land/first-shop.ts';

export function install() {
  CG_IT.partners = {
    icon: '🤝',
    title: 'Partners',
    subtitle: 'Run a business together',
    words: 'share rent business invest friend',
    groups: { money: 60 },
    picture: 'restaurant',
  };
  V3P.partners = whenOpened(() => import('./partners-screen.ts'));
  Object.assign(CERR, {
    no_player: 'That player is not in Korl Zezo yet.',
    no_partners: 'Only businesses take partners.',
    own_business: 'That is your own business.',
    is_partner: 'They are partners already, or have an offer that waits for an answer.',
    neighbour_partner: 'Neighbours keep to their own shops. Ask another player.',
    bad_pct: `A partner gets ${SHARE_LIMITS.least} to ${SHARE_LIMITS.most}% of the rent.`,
    part_big: 'That is more rent than partners of your level get. Level up first.',
    other_part_big: 'That is more rent than partners of their level get. Offer less of it.',
    part_gone: 'That partnership has ended.',
    part_kept: 'They paid $KORL for that part, so you can’t buy it back.',
    partner_sale: 'This business is for sale right now. Ask its owner.',
    share_full: `Max ${MAX_BUSINESS_PARTNERS} partners and ${MAX_SHARED_PERCENT}% per business.`,
  });
  // For an offer, `part_gone` doesn't mean that a partnership has ended.
  refusalsOf.empire_partner_answer = { part_gone: 'This offer is no longer open.' };
  // New players should build a shop of their own first.
  MOVES.partners = {
    place: 90,
    find: (me) => me.partner_offer && reservedForShop(me) === null && answerOffer(me.partner_offer),
  };
}

function answerOffer({ owner, item, pct, price }: NonNullable<MeRecord['partner_offer']>): Move {
  return {
    icon: '🤝',
    title: `${owner} wants you as a partner`,
    text: `You pay ${coins(price)} once and get ${pct}% of the rent of their ${itemOf(item).name}.`,
    button: 'See the offer',
    act: () => showScreen('partners'),
  };
}
