import { BURN_RATE, type BurnMode } from '../../../../records/wallet/burns.ts';
import { P } from '../../../core/page/prices.ts';
import { verified } from '../../../core/player.ts';
import { korlAddr } from '../../../core/wallet/reads.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el, say } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, setText, takeNumbers } from '../../../shared/number-input.ts';
import { hasWallet } from '../wallet-here.ts';
import { burnKorl } from './burning.ts';
import { burnsCount } from './happy-hour.ts';
import { burnRedeem, FINISH } from './redeeming.ts';
import { sentBurns } from './sent-burns.ts';

declare module '../../../map/state.ts' {
  interface City {
    /** The typed amount of $KORL, and whether it buys coins, which is the default, or gems. */
    burnAmt?: string;
    burnMode?: BurnMode;
  }
}

const PRESETS = [5, 20, 100, 500];
const NOTE =
  'You need $KORL and a little AVAX for gas in your wallet. Your wallet shows a normal $KORL transfer to 0x…dEaD with a short code that ties the burn to your account.';

function yieldOf(dollars: number) {
  const counted = dollars * burnsCount();
  return Math.floor(isForGems() ? counted : counted * BURN_RATE);
}

function isForGems() {
  return ZEZO.burnMode === 'gems';
}

function yieldText(dollars: number) {
  return `${pts(yieldOf(dollars))} ${isForGems() ? 'gems' : 'city coins'}`;
}

/** Creates the form's elements once, as the panel is rebuilt while the player answers in the wallet. */
export function burnForm() {
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), { parts: true, empty: 0 });
  input.placeholder = 'Amount of $KORL';
  const quote = el('span');
  field.append(input, quote);
  input.oninput = () => type(input.value);
  const presets = el('div', 'crow');
  for (const dollars of PRESETS)
    v3Btn(presets, `$${dollars}`, () => type(String(Math.ceil(dollars / price()))), 'ghost');
  const line = el('p');
  line.role = 'status';
  const actions = el('div', 'crow');
  const burn = v3Btn(actions, '🔥 Burn & get coins', confirm);
  const finish = v3Btn(actions, FINISH, finishAll, 'ghost');
  // Clears the last message when the player leaves the screen.
  zezoPanel.after('AVAX Shop', () => {
    if (!line.isConnected && !burn.ariaBusy) line.textContent = '';
  });

  function type(text: string) {
    ZEZO.burnAmt = text;
    if (input.value !== text) setText(input, text);
    quote.textContent = quoteOf(numberIn(input) || 0);
  }

  async function confirm() {
    if (!verified()) return refuse('sign_in');
    if (!hasWallet()) return;
    if (reportInvalidNumber(input)) return;
    const amount = numberIn(input);
    if (!amount) return say(line, 'Enter an amount of $KORL.', 'dn');
    const quoted = price();
    const dollars = amount * quoted;
    const message = isForGems() ? 'That is too small to buy a gem.' : 'That is too small to buy a coin.';
    if (yieldOf(dollars) < 1) return say(line, message, 'dn');
    const brings = dollars ? ` for about ${yieldText(dollars)}` : '';
    const isSure = await ask({
      title: `Burn ${amount.toLocaleString('en-US')} $KORL${brings}?`,
      text: 'Burned tokens can never come back.',
      yes: 'Burn',
    });
    if (!isSure) return;
    await burnKorl(input.value, burn, line, quoted);
    update();
  }

  async function finishAll() {
    finish.disabled = true;
    for (const { tx } of sentBurns()) await burnRedeem(tx, line).catch(() => {});
    finish.disabled = false;
    update();
  }

  function update() {
    type(ZEZO.burnAmt ?? '');
    burn.textContent = isForGems() ? '🔥 Burn & get gems' : '🔥 Burn & get coins';
    for (const preset of presets.querySelectorAll('button')) preset.disabled = !price();
    burn.disabled = !korlAddr() || Boolean(burn.ariaBusy);
    burn.ariaDisabled = verified() ? null : 'true';
    finish.hidden = !sentBurns().length || Boolean(burn.ariaBusy);
    if (!verified()) say(line, 'Sign in first, so the coins land in your city.');
    else if (!korlAddr()) say(line, 'Burning opens as soon as the $KORL contract is live.');
  }

  return (body: HTMLElement) => {
    update();
    v3Box(body, 'Burn $KORL', 'awning').append(field, presets, actions, line, el('small', null, NOTE));
  };
}

/** The price of $KORL in dollars. NaN if it isn't known. */
function price() {
  return Number(P.get('KORL')?.price);
}

function quoteOf(amount: number) {
  if (!price()) return 'Price unavailable right now';
  const dollars = amount * price();
  return `≈ ${yieldText(dollars)}${dollars ? `  ·  ${usd(dollars)}` : ''}`;
}
