import { DAY } from '../../../../records/time.ts';
import {
  type KorlLock,
  lockBoost,
  lockBoosts,
  MIN_HELD,
  TIERS,
} from '../../../../records/wallet/holdings.ts';
import { englishOf } from '../../../core/language/page-texts.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el, say } from '../../../shared/elements.ts';
import { fmtYear, pts, v3s } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../../../shared/number-input.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { isPending } from '../payments/purchases.ts';
import { LOCK } from './lock-contract.ts';
import { lockGain } from './lock-gain.ts';
import { v3Locks } from './lock-list.ts';
import { v3Lock, WAITS } from './locking.ts';

const TERMS = [30, 90, 180, 365];
const LOCK_BENEFITS = `Locked $KORL counts for your tier and adds a rent boost: ×${lockBoosts.short.mult} for ${lockBoosts.short.days}+ days, ×${lockBoosts.long.mult} for ${lockBoosts.long.days}+ days (from ${v3s(MIN_HELD.rent)} locked). Your tokens stay yours and come back when the lock ends.`;

/** Creates the elements once, as the panel is rebuilt while the player answers in the wallet. */
export function lockBox() {
  let term = 90;
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), { parts: true, empty: 0 });
  input.placeholder = 'Amount of $KORL';
  const outlook = el('span');
  field.append(input, outlook);
  const terms = el('div', 'cseg cterms');
  terms.role = 'group';
  terms.ariaLabel = 'For how long';
  for (const days of TERMS) {
    const choice = el('button', null, `${days} days`);
    choice.type = 'button';
    choice.onclick = () => {
      term = days;
      update();
    };
    terms.append(choice);
  }
  const line = el('p');
  line.role = 'status';
  const actions = el('div', 'crow');
  const button = v3Btn(actions, '🔒 Lock', async () => {
    if (hasNoWallet()) return refuse('no_wallet');
    if (reportInvalidNumber(input)) return;
    // Clears the amount afterwards, so that a second press doesn't lock it again.
    const isRentRaised = Boolean(locks && liftsNow(locks, numberIn(input) || 0, term));
    if (await v3Lock(input.value, term, button, line, isRentRaised)) input.value = '';
    update();
    // Not awaited, so that the button works again at once.
    void refresh();
  });
  const list = el('div', 'clocks');
  /** The text of the list before its translation, to notice changes. */
  let listed = '';
  /** Undefined until the chain has answered. */
  let locks: KorlLock[] | undefined;
  const newRequest = requestOrder();
  input.oninput = update;
  // Clears the last message when the player leaves the screen.
  zezoPanel.after('locked $KORL', () => {
    if (!line.isConnected && !button.ariaBusy) line.textContent = '';
  });

  function update() {
    button.ariaDisabled = hasNoWallet() ? 'true' : null;
    outlook.textContent = locks ? describeGain(locks, numberIn(input) || 0, term) : '';
    for (const [index, choice] of [...terms.children].entries()) {
      const isChosen = TERMS[index] === term;
      choice.classList.toggle('on', isChosen);
      choice.ariaPressed = String(isChosen);
    }
  }

  async function refresh() {
    const { isNewest } = newRequest();
    const fresh = el('div');
    const current = await v3Locks(fresh);
    if (!isNewest()) return;
    locks = current ?? locks;
    update();
    // Keeps an unchanged list, as the player may be about to press one of its buttons.
    if (fresh.textContent === listed) return;
    listed = fresh.textContent;
    list.replaceChildren(...fresh.childNodes);
  }

  return (body: HTMLElement) => {
    const box = v3Box(body, '🔒 Lock $KORL for a boost', 'awning');
    explained(box, 'locks', SETTINGS.cityLock ? LOCK_BENEFITS : 'Locking opens very soon.');
    if (!SETTINGS.cityLock) return;
    update();
    // A lock from an earlier visit may still be on its way.
    const isWaiting = isPending(LOCK);
    const hasWaited = line.firstChild && englishOf(line.firstChild) === WAITS;
    if (isWaiting || hasWaited) say(line, isWaiting ? WAITS : '');
    box.append(field, terms, actions, line, list);
    void refresh();
  };
}

/** Players need a linked wallet, as locks of other wallets don't count. */
function hasNoWallet() {
  return ZEZO.me?.wallet === null;
}

/**
 * Describes how a new lock would raise the rent on top of the existing ones. If the amount is too low, names the lowest
 * one that would.
 */
export function describeGain(locks: KorlLock[], korl: number, days: number) {
  const now = cityNow();
  const gainOf = (amount: number) => gainFrom(locks, amount, days, now);
  const enough = TIERS[0]?.hold ?? 0;
  const locked = locks.reduce((sum, lock) => sum + (lock.end > now ? Math.floor(lock.korl) : 0), 0);
  const least = [korl, enough - locked, enough].find(gainOf);
  const gain = least && gainOf(least);
  if (!gain) return `Rent stays ×${lockBoost(locks, now)}`;
  const from = gain.from > now ? `from ${fmtYear(gain.from)} ` : '';
  const effect = `×${gain.mult} ${from}until ${fmtYear(gain.until)}`;
  return least === korl ? `Rent ${effect}` : `From ${pts(least)} $KORL: rent ${effect}`;
}

export function liftsNow(locks: KorlLock[], korl: number, days: number) {
  const now = cityNow();
  return gainFrom(locks, korl, days, now)?.from === now;
}

function gainFrom(locks: KorlLock[], korl: number, days: number, now: number) {
  return lockGain(locks, { korl, days, end: now + days * DAY }, now);
}
