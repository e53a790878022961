import type { MeRecord } from '../../../records/city.ts';
import type { WalletClaim, WalletStreak, WalletStreakAnswer } from '../../../records/wallet/wallet.ts';
import { rpc } from '../../core/backend.ts';
import { isRefused } from '../../core/errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { linkOut, v3Btn } from '../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { nextTime } from '../../shared/next-time.ts';
import { mayAppear } from '../home-screen/late-content.ts';
import { buttonRow } from '../land/card.ts';

/** The last answer, with its time and wallet. `off` hides the card for good, as the server has refused. */
const STREAK: { d?: WalletStreakAnswer; at: number; wallet?: string | null | undefined; off: boolean } = {
  at: 0,
  off: false,
};

/** Disables the button until the streak is reloaded after a claim. */
let isClaiming = false;

/** Shows the reward for using the wallet every day. */
export function showStreak(part: HTMLElement, { wallet }: MeRecord) {
  // Play money can only be used in the city's shops. Without them, the streak couldn't start.
  if (SETTINGS.chainNetwork === 'local' && !V3P.coinshop) return;
  const card = streakCard(wallet);
  if (card) part.append(card);
}

function streakCard(wallet: MeRecord['wallet']) {
  const isOld = Date.now() - STREAK.at > 60_000 || STREAK.wallet !== wallet;
  STREAK.wallet = wallet;
  if (!STREAK.off && isOld) read();
  const { d: answer, off } = STREAK;
  if (off || !answer?.signed_in || !mayAppear('wallet streak')) return;
  const { streak, claimed_today, linked, used_today, next_coins } = answer;
  const card = el('section', 'cbox');
  card.append(
    el('small', null, 'KORL Wallet streak'),
    el('h4', null, streak ? `Day ${streak}` : 'Start today'),
    dayChips(answer),
    el('p', null, nextStepText(answer)),
  );
  const buttons = buttonRow(card);
  if (!linked && !claimed_today) v3Btn(buttons, 'Link my wallet', () => showScreen('holder'), 'ghost');
  if (linked && !claimed_today) {
    const text = `Claim ${pts(next_coins)} coins`;
    v3Btn(buttons, text, claim, used_today ? 'coin' : 'ghost').disabled = isClaiming;
  }
  linkOut(buttons, 'Get the wallet', '/app/wallet/');
  return card;
}

async function read() {
  STREAK.at = Date.now();
  try {
    STREAK.d = await rpc('empire_wallet_streak');
  } catch (failure) {
    // A failed connection mustn't hide the card for good.
    STREAK.off = isRefused(failure);
    delete STREAK.d;
  }
  refreshScreen('emp');
}

async function claim(button: HTMLButtonElement) {
  const message = ({ day, coins }: WalletClaim) => `🔥 Day ${day}: +${pts(coins)} coins`;
  isClaiming = true;
  await zezoAct('empire_wallet_streak_claim', {}, message, button);
  await read();
  isClaiming = false;
  refreshScreen('emp');
}

function dayChips({ ladder, streak }: WalletStreak) {
  const chips = el('div', 'cdays');
  for (const [index, coins] of ladder.entries()) {
    const text = coins < 1000 ? coins : `${Number((coins / 1000).toFixed(1))}K`;
    const chip = el('span', index < streak ? 'on' : null, text);
    chip.title = `Day ${index + 1}: ${pts(coins)} coins`;
    chips.append(chip);
  }
  return chips;
}

function nextStepText({ streak, claimed_today, linked, used_today, next_coins }: WalletStreak) {
  if (claimed_today) return `Claimed today. Come back ${nextTime()} for day ${streak + 1}.`;
  if (!linked)
    return 'Link your KORL Wallet, use it once a day and claim coins. Each day in a row pays more.';
  const coins = `${pts(next_coins)} coins`;
  if (used_today) return `Your wallet was used today: claim ${coins}.`;
  return `Make a swap or a send with your KORL Wallet today to claim ${coins}.`;
}
