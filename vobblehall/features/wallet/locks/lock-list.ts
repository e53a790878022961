import { GE } from '../../../core/wallet/provider.ts';
import { ZEZO } from '../../../map/state.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { fmtYear } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { type Lock, openLocks } from './lock-contract.ts';
import { withdraw } from './locking.ts';

/**
 * Lists the player's locks in the current and in the old contract. Returns those that count for the rent, or undefined
 * if the chain doesn't answer.
 */
export async function v3Locks(box: HTMLElement) {
  const owners = await ownAccounts();
  if (!owners.length && !GE())
    box.append(el('small', null, 'Open this page in your wallet app to see your locks.'));
  const current = await v3Locks1(box, SETTINGS.cityLock, owners, 'Your locks');
  const count = box.childElementCount;
  await v3Locks1(box, SETTINGS.oldCityLock, owners, 'Your locks (old $KORL)');
  if (box.childElementCount > count)
    box.append(el('small', null, 'Old $KORL no longer counts for your tier.'));
  return current?.filter(({ owner }) => owner === ZEZO.me?.wallet);
}

/** Returns the linked and the connected wallet. Either may have locks of the player. */
export async function ownAccounts() {
  const connected = await GE()
    ?.request({ method: 'eth_accounts' })
    .catch(() => []);
  const accounts = [ZEZO.me?.wallet, ...((connected as string[] | undefined) ?? []).slice(0, 1)];
  return [...new Set(accounts.flatMap((account) => account?.toLowerCase() ?? []))];
}

async function v3Locks1(box: HTMLElement, contract: string, owners: string[], title: string) {
  if (!contract) return;
  try {
    const locks = (await Promise.all(owners.map((owner) => openLocks(contract, owner)))).flat();
    if (locks.length) box.append(el('h4', null, title), ...locks.map(row));
    return locks;
  } catch {
    box.append(el('small', null, `${title}: ${chainName()} doesn't answer right now. They are safe there.`));
  }
}

function row(lock: Lock) {
  const entry = el('div', 'coffer');
  const isOver = lock.end <= cityNow();
  entry.append(
    el('b', null, `${lock.korl.toLocaleString('en-US')} $KORL`),
    el('small', null, isOver ? 'unlocked' : `unlocks ${fmtYear(lock.end)}`),
  );
  if (isOver) v3Btn(entry, 'Withdraw', (button) => withdraw(lock, button));
  else entry.append(el('em', null, '🔒'));
  return entry;
}
