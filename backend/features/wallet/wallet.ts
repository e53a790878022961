import { dayOf } from '../../../records/day.ts';
import type { WalletClaim, WalletStreak, WalletStreakAnswer } from '../../../records/wallet/wallet.ts';
import { hasDiscount } from '../../city/coin-prices.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { type LastClaim, streakOf } from '../../city/earning/streaks.ts';
import { walletLadder, walletReward } from '../../city/economy/rewards.ts';
import { empireOf } from '../../city/empire.ts';
import { ledger, need, type Player, proc, type Reading, reads } from '../../define.ts';

export const streakCoins = ledger({ 'wallet streak': { income: 'rent' } });

async function korlWallet(call: Reading, player: Player) {
  return call.one`select player from wallets where player = ${player.id} and is_korl`;
}

async function walletStreak(call: Reading, me: Player): Promise<WalletStreak> {
  const last = await call.one<LastClaim>`select day, streak from wallet_days
    where player = ${me.id} and streak is not null order by day desc limit 1`;
  const { claimed, streak } = await streakOf(call, me, last, 'wallet streak');
  const used =
    await call.one`select day from wallet_days where player = ${me.id} and day = ${dayOf(call.now)}`;
  const { level } = await empireOf(call, me);
  return {
    signed_in: true,
    streak,
    ladder: walletLadder(level),
    claimed_today: claimed,
    linked: Boolean(await korlWallet(call, me)),
    used_today: Boolean(used),
    next_coins: walletReward(streak + 1, level),
  };
}

export const empire_wallet_streak = reads({}, async (call): Promise<WalletStreakAnswer> => {
  const me = await call.signedInPlayer();
  return me ? walletStreak(call, me) : { signed_in: false };
});

/** Pays the reward for using the wallet today. */
export const empire_wallet_streak_claim = proc({}, async (call): Promise<WalletClaim> => {
  const me = await call.me();
  const { linked, used_today, claimed_today, streak, next_coins: coins } = await walletStreak(call, me);
  need(linked, 'no_wallet');
  need(used_today, 'wallet_first');
  need(!claimed_today, 'daily_done');
  const day = streak + 1;
  await call.all`update wallet_days set streak = ${day} where player = ${me.id} and day = ${dayOf(call.now)}`;
  await call.pay(me.id, coins, 'wallet streak');
  await recordAction(call, me, 'claimWalletStreak');
  return { day, coins };
});

export const empire_tlw_discount_me = reads({}, async (call) => ({
  on: await hasDiscount(call, await call.me()),
}));
