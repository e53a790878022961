import { savingsRates } from '../../../../records/money/savings.ts';
import { DAYS_TO_COUNT, FRIENDS_PAY, WALLET_FRIEND } from '../../../../records/players/invites.ts';
import {
  BONUS_CHECK_HOURS,
  BONUS_DAYS,
  BONUS_DOLLARS,
  type BonusStart,
  type WalletBonus,
} from '../../../../records/wallet/bonus.ts';
import { rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { onWho } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { hdr } from '../../../core/token.ts';
import { coins } from '../../../panel/coins.ts';
import { linkOut, showFailure, v3Box, v3Btn } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { linkField } from '../../../panel/link-field.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { el, say } from '../../../shared/elements.ts';
import { dur, fmtOwnShort, pts } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { v3Link } from '../linking.ts';

const MAX_AGE_MS = 15_000;

const refusals = new Map([
  [
    'not_tessel',
    'The linked wallet is not an KORL Tessel Wallet that is live on-chain yet. Link your Tessel Wallet (KORL app) and send one transaction with it first.',
  ],
  ['wallet_used', 'This wallet already got the bonus with another account.'],
  ['already_started', `Your ${BONUS_DAYS} days are already running.`],
  ['already_paid', 'You already got the bonus.'],
  ['no_wallet', 'Link your Tessel Wallet first.'],
  ['bad_handle', 'No player has this name or wallet. Correct it, or leave it empty.'],
  ['sign_in', 'Sign in first.'],
]);

let bonus: WalletBonus | undefined;
let hasFailed = false;
let askedAt = 0;
const newRequest = requestOrder();

/** The progress of linking and starting, kept when the panel is rebuilt. */
const line = el('p');
line.role = 'status';

/** Created once, so that rebuilding the panel doesn't lose what the player has typed. */
const invitedBy = el('input');
invitedBy.placeholder = 'Invited by (0x wallet or name.korl, optional)';
invitedBy.ariaLabel = invitedBy.placeholder;
invitedBy.autocapitalize = 'none';
invitedBy.spellcheck = false;

export function install() {
  onWho.after('wallet bonus', () => {
    newRequest();
    bonus = undefined;
    hasFailed = false;
    askedAt = 0;
    say(line, '');
    invitedBy.value = '';
  });
}

export function screen(part: HTMLElement) {
  if (Date.now() - askedAt > MAX_AGE_MS) read();
  if (!bonus && !hasFailed) return;
  const box = v3Box(part, '🎁 Tessel Wallet bonus');
  if (!bonus) return showFailure(box, 'Could not load. Nothing is lost.', read);
  const { status, perk, linked } = bonus;
  const amount = `${pts(bonus.coins)} coins`;
  const text = `Use the KORL Tessel Wallet: link it here and keep at least $${BONUS_DOLLARS} in it for ${BONUS_DAYS} days. You get ${amount}, and while it stays linked the Zezo Bank pays ${savingsRates.wallet}% a day instead of ${savingsRates.usual}%. Once per player and once per wallet.`;
  box.append(el('small', null, amount), el('p', null, text));
  if (status === 'paid') {
    const savings = perk
      ? `your savings earn ${savingsRates.wallet}% a day`
      : `link that wallet again to get ${savingsRates.wallet}% savings`;
    box.append(el('p', null, `✅ Bonus received · ${savings}`));
  } else if (status === 'holding') showWeek(box, bonus);
  else if (linked) {
    const field = el('label', 'cfield');
    field.append(invitedBy);
    box.append(field);
    v3Btn(box, `Start my ${BONUS_DAYS} days`, start, 'ghost');
  } else {
    v3Btn(box, 'Link my Tessel Wallet', (button) => v3Link(button, line).then(read), 'ghost');
    linkOut(box, 'Get the wallet', '/app/wallet/');
  }
  box.append(line);
  if (linked) showInvites(part, bonus);
}

function showInvites(part: HTMLElement, { linked, inviter, invites }: WalletBonus) {
  const box = v3Box(part, 'Invite friends to the wallet');
  const { ofRent, aWeek } = FRIENDS_PAY;
  const text = `You get ${coins(WALLET_FRIEND)} for every friend who gets the bonus: ${100 * ofRent}% of what their shops earn, until it is paid.`;
  const rule = `Friends count once they have played on ${DAYS_TO_COUNT} days, and don’t share a home with you: ${aWeek} of them a week.`;
  box.append(el('p', null, text));
  linkField(box, korlRef.link(linked, '/app/wallet/'), 'Your invite link to the wallet', 'Copy');
  const { started, qualified, coins: brought } = invites;
  const sum = `Friends started: ${started} · got the bonus: ${qualified} · your coins: ${coins(brought)}`;
  box.append(el('p', null, sum));
  if (inviter) kv(box, 'You were invited by', inviter);
  box.append(el('small', null, rule));
}

function showWeek(box: HTMLElement, { ready_at, last_usd, days }: WalletBonus) {
  const left = (Date.parse(ready_at ?? '') - cityNow()) / 1000;
  const time = left > 0 ? `in ${dur(left)}` : `at the next check (every ${BONUS_CHECK_HOURS} hours)`;
  const last = last_usd === null ? '' : ` · last check $${last_usd.toFixed(2)}`;
  const rule = `The balance is checked every ${BONUS_CHECK_HOURS} hours. If the wallet holds less than $${BONUS_DOLLARS} at a check, the ${BONUS_DAYS} days start again.`;
  box.append(el('p', null, `⏳ Holding: bonus ${time}${last}`), el('small', null, rule));
  if (days < BONUS_DAYS)
    box.append(el('small', null, `It is paid once you have played on ${BONUS_DAYS} days. So far: ${days}.`));
}

async function read() {
  askedAt = Date.now();
  const { isLatest } = newRequest();
  const answer = await rpc('wallet_bonus_me').catch(() => undefined);
  // Ignores answers that arrive out of order.
  if (!isLatest()) return;
  hasFailed = !answer;
  if (answer && !bonus) invitedBy.value ||= korlRef.of(answer.linked) ?? '';
  bonus = answer ?? bonus;
  refreshScreen('earn');
  refreshScreen('walletbonus');
}

async function start(button: HTMLButtonElement) {
  button.disabled = true;
  say(line, 'Checking your wallet…');
  try {
    const body = { action: 'start', ref: invitedBy.value.trim() };
    const answer = await callEdgeFunction<BonusStart>('wallet-bonus', body, await hdr());
    if ('ok' in answer) {
      const until = fmtOwnShort(answer.ready_at);
      say(
        line,
        `Started: your wallet holds $${answer.usd.toFixed(2)}. Keep at least $${BONUS_DOLLARS} in it until ${until}.`,
        'up',
      );
      sfx('cash');
      return read();
    }
    const missing = `Your wallet holds $${answer.usd.toFixed(2)}. Add at least $${BONUS_DOLLARS} (AVAX or $KORL) and try again.`;
    say(line, missing, 'dn');
  } catch (error) {
    say(line, refusals.get(textOf(error)) ?? 'Could not reach the bonus service. Try again.', 'dn');
  }
  button.disabled = false;
}
