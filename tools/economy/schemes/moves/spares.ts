/** Moves that use spare accounts, or the play money of others. */
import { CREWS, FRIEND_STEPS } from '../../../../records/players/invites.ts';
import { COINS_PER_DOLLAR } from '../../../../records/wallet/payments.ts';
import { levelIn } from '../accounts.ts';
import type { Move } from './move.ts';

/** What the play money that everybody gets is worth, about. */
const PLAY_MONEY = 320 * COINS_PER_DOLLAR;

export const spares: Record<string, Move> = {
  /** Assumes that the spare account has played for long enough. */
  invite({ rules, accounts }, me, friend) {
    if (friend === me || friend.isInvited || !rules.homeHelps) return;
    friend.isInvited = true;
    for (const { level, coins, forFriend = 0 } of FRIEND_STEPS) {
      if (level > levelIn(friend)) break;
      me.balance += coins;
      friend.balance += forFriend;
    }
    const crew = accounts.filter(({ isInvited }) => isInvited).length;
    me.balance += CREWS.find(({ friends }) => friends === crew)?.coins ?? 0;
  },
  'open a purse'({ rules }, me) {
    if (me.hasPlayMoney || !rules.getsPlayMoney([{ had: true }])) return;
    me.hasPlayMoney = true;
    me.balance += PLAY_MONEY;
  },
  'buy with the purse of a stranger'({ rules }, me) {
    if (rules.playMoneyPays(false)) me.balance += PLAY_MONEY;
  },
};
