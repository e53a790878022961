/*
 * Shows and changes how much $KORL the exchange contract may take from the linked wallet. Typed
 * amounts live in the form in `XC.limits`. Saving compares them with the limits read anew from the
 * chain, checks them and hands them to `change`, which waits for the wallet and then reloads the
 * exchange. Stopping takes the same last step with zeros and ignores the form.
 */
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { type Form, mergeForm, toSave } from '../../../map/sync/forms.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtYear } from '../../../shared/format.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { chainName } from '../../../shared/real.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { confirmedByWallet } from '../confirmed-by-wallet.ts';
import { numberField } from './fields.ts';
import { fx } from './figures.ts';
import { linkButton } from './first-steps.ts';
import {
  areInactive,
  fieldsOf,
  LIMIT_DAYS,
  type Limits,
  limitsOf,
  type Spending,
  setLimits,
} from './limits.ts';
import { EXCHANGE, type Exchange, type LimitFields, show, XC } from './state.ts';

export function showLimits(body: HTMLElement, { m, me, limits }: Exchange) {
  const box = v3Box(body, `Trading limits on ${chainName()}`, 'cxagent');
  const about =
    'To buy, you allow the exchange contract to take $KORL from your wallet when a trade happens, within limits you choose: the most per trade and per day. Nothing leaves your wallet until a trade is settled. Set it to 0 to stop at once.';
  box.append(el('p', null, about));
  // From here on each check ends the drawing, in the order in which a player can solve them:
  // contract, sign-in, wallet, readable limits.
  if (!m.contract) return void box.append(el('p', null, 'The exchange contract is not live yet.'));
  if (!me) return showSignInPrompt(box, 'Sign in to set your limits.');
  if (!me.wallet) return linkButton(box);
  if (!limits) return void box.append(el('p', null, 'Could not read your wallet.'));
  if (XC.ordering) box.append(el('p', 'gold', 'Your order waits: first say what it may cost.'));
  box.append(el('p', null, nowAllowed(limits)));
  // `fieldsOf` gives whole $KORL as text: 99.7 becomes '99', and less than 1 becomes an empty
  // field.
  const form = mergeForm(XC.limits, fieldsOf(limits));
  XC.limits = form;
  const typed = form.here;
  const fields = el('div', 'cxfields');
  const write = (name: 'perTrade' | 'perDay') => (text: string) => {
    typed[name] = text;
  };
  numberField(fields, 'Max per trade ($KORL)', typed.perTrade, {
    placeholder: '500',
    least: 0,
    write: write('perTrade'),
  });
  numberField(fields, 'Max per day ($KORL)', typed.perDay, {
    placeholder: '2000',
    least: 0,
    write: write('perDay'),
  });
  box.append(fields);
  // Taken out as constants, because the checks above don't narrow object properties inside the
  // click handlers.
  const [contract, wallet] = [m.contract, me.wallet];
  v3Btn(box, `Save limits (${LIMIT_DAYS} days)`, (button) => save(contract, wallet, form, button));
  if (!areInactive(limits))
    v3Btn(box, 'Stop all trading now', (button) => stop(contract, wallet, button), 'ghost');
}

function nowAllowed(limits: Limits) {
  const { perTrade, perDay, until, now } = limits;
  // Limits that have expired count as none, even if their amounts are still above zero.
  if (areInactive(limits)) return 'No limits set: your wallet cannot buy on the exchange yet.';
  const date = fmtYear(1000 * until);
  return `Now: max ${fx(perTrade)} per trade, ${fx(perDay)} per day, until ${date}. A trade may cost up to ${fx(now)} $KORL right now.`;
}

async function save(contract: string, wallet: string, form: Form<LimitFields>, button: HTMLButtonElement) {
  if (reportInvalidNumber(button.closest('.cbox'))) return;
  button.disabled = true;
  // If the chain can't be read, the values the form started from stand in for the present ones, so
  // saving can go on.
  const now = await limitsOf(contract, wallet).then(fieldsOf, () => form.before);
  // The button stays disabled up to here, so that a second click can't start another save
  // meanwhile.
  const fields = await toSave(form, now, ['perTrade', 'perDay'], wallet);
  button.disabled = false;
  if (!fields) return;
  // An empty field counts as 0.
  const [perTrade, perDay] = [Number(fields.perTrade), Number(fields.perDay)];
  // 500 per trade and 2000 per day pass; 500 and 0 don't. With both at 0 the two checks pass, and
  // saving switches trading off.
  if (perTrade > perDay) return toast('The max per trade cannot be more than the max per day.');
  if (perDay && !perTrade) return toast('Say how much one trade may cost, too.');
  const isDone = await change(button, contract, wallet, { perTrade, perDay });
  if (!isDone) return;
  toast(perDay ? 'Limits saved' : 'Trading switched off');
  sfx('cash');
  if (!XC.ordering) return;
  // The player came here from an order that needed limits. Clearing the mark first means that this
  // return to the order happens once.
  XC.ordering = false;
  show('trade', '.cxorder');
}

async function stop(contract: string, wallet: string, button: HTMLButtonElement) {
  // With a daily limit of 0, `setLimits` skips the approval step and the mandate expires at once.
  const isDone = await change(button, contract, wallet, { perTrade: 0, perDay: 0 });
  toast(isDone ? 'Trading switched off' : 'Trading is still on: your wallet has not confirmed.');
}

/** Returns whether the chain has confirmed the new limits. */
async function change(button: HTMLButtonElement, contract: string, wallet: string, spending: Spending) {
  // Without a wallet provider in this browser nothing can be signed, so it stops before any
  // request.
  if (!GE()) {
    toast('Open Korl Zezo in your wallet app (KORL Wallet, MetaMask, Core) to set your limits.');
    return false;
  }
  return confirmedByWallet('Your limits', button, async (say) => {
    await setLimits(contract, wallet, spending, say);
    // Runs only after `setLimits` has finished. Dropping the form lets the next drawing start from
    // the limits that the following read brings.
    XC.limits = null;
    await EXCHANGE.read();
  });
}
