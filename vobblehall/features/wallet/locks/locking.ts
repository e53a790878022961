import { confetti } from '../../../core/confetti.ts';
import { rephrase, textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { callOf } from '../../../core/wallet/contracts.ts';
import { isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { ZEZO } from '../../../map/state.ts';
import { cityErr } from '../../../map/sync/action-errors.ts';
import { say } from '../../../shared/elements.ts';
import { chainName } from '../../../shared/real.ts';
import { typedWei } from '../../../shared/wei.ts';
import { v3Fn } from '../linking.ts';
import { txNotice } from '../notices.ts';
import { sendOnce } from '../payments/deals.ts';
import { isPending } from '../payments/purchases.ts';
import { allow, sendUntil } from '../transactions.ts';
import { LOCK, type Lock, lockIds, lockOf } from './lock-contract.ts';

export const WAITS = `Waiting for ${chainName()}…`;

function nameOf(days: number) {
  return `🔒 $KORL locked for ${days} days`;
}

/**
 * Locks the typed amount, and returns whether that succeeded. Reports the progress in `line`. `isRentRaised` tells
 * whether the lock raises the rent at once.
 */
export async function v3Lock(
  amount: string,
  days: number,
  button: HTMLButtonElement,
  line: HTMLElement,
  isRentRaised: boolean,
) {
  const wei = typedWei(amount);
  if (!wei) {
    toast('Enter an amount of $KORL.');
    return false;
  }
  if (isPending(LOCK)) {
    say(line, WAITS);
    return false;
  }
  const end = wait(button);
  try {
    say(line, 'Connect your wallet…');
    const owner = await pzWallet();
    // A lock of another wallet wouldn't count, and can't be undone before its end.
    if (owner !== ZEZO.me?.wallet) throw new Error('other_wallet');
    await avaxChain();
    const hash = await lock(owner, wei, days, (text) => say(line, text));
    const boost = isRentRaised ? ' Your boost shows up within a minute.' : '';
    say(line, `🔒 Locked for ${days} days.${boost}`, 'up');
    confetti();
    txNotice(hash, nameOf(days));
    await v3Fn({ action: 'me' });
    return true;
  } catch (error) {
    say(line, whyNot(error, 'The lock failed. Try again.'), 'dn');
    return false;
  } finally {
    end();
  }
}

async function lock(owner: string, wei: bigint, days: number, tell: (text: string) => void) {
  const contract = SETTINGS.cityLock;
  await allow(owner, contract, wei, () => tell('Step 1 of 2: allow the lock contract to take your $KORL…'));
  const before = await lockIds(contract, owner);
  tell('Step 2 of 2: confirm the lock…');
  const data = await callOf('cityLock', 'lock', wei, BigInt(days));
  return sendOnce(
    { thing: LOCK, success: nameOf(days) },
    { from: owner, to: contract, data },
    async () => (await lockIds(contract, owner)).length > before.length,
    () => tell(WAITS),
  );
}

export async function withdraw({ contract, owner, id }: Lock, button: HTMLButtonElement) {
  const end = wait(button);
  try {
    if ((await pzWallet()) !== owner) throw new Error('other_owner');
    await avaxChain();
    const data = await callOf('cityLock', 'withdraw', id);
    const hash = await sendUntil(
      { from: owner, to: contract, data },
      async () => !(await lockOf(contract, owner, id)),
    );
    toast('Withdrawn. Your $KORL is back.');
    txNotice(hash, '🔓 $KORL withdrawn');
    await v3Fn({ action: 'me' });
  } catch (error) {
    toast(whyNot(error, 'The withdrawal failed. Try again.'));
  } finally {
    end();
  }
}

function wait(button: HTMLButtonElement) {
  button.disabled = true;
  button.ariaBusy = 'true';
  return () => {
    button.disabled = false;
    button.ariaBusy = null;
  };
}

const reasons = new Map([
  ['other_wallet', 'Link this wallet first: only what the linked one locks counts for you.'],
  ['other_owner', 'Another account holds this lock. Change to it in your wallet and try again.'],
]);

function whyNot(error: unknown, fallback: string) {
  if (isCancelled(error)) return 'You cancelled.';
  return reasons.get(textOf(error)) ?? cityErr(error) ?? rephrase(error) ?? fallback;
}
