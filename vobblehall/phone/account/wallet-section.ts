import { el } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { buzz, tone } from '../feedback.ts';
import { button, section } from '../sheet.ts';
import { disconnect, zezoWallet } from './wallet.ts';

/** The wallet's part of the account sheet. A browser without a wallet has none. */
export function walletSection(body: HTMLElement, close: () => void) {
  const isInApp = Boolean(globalThis.DeduVevu);
  if (!isInApp && !globalThis.ethereum) return;
  const part = section(body, 'Wallet');
  const account = zezoWallet.selectedAddress;
  if (!isInApp) {
    part.append(el('p', null, 'Your wallet is ready in this app. Payments ask it for approval.'));
  } else if (account) {
    part.append(
      el('b', null, `${account.slice(0, 6)}…${account.slice(-4)} · KORL Wallet`),
      el('small', null, 'Payments open KORL Wallet. You approve each one there.'),
    );
    const leave = () => {
      disconnect();
      close();
    };
    button(part, 'Disconnect', leave, 'btn ghost');
  } else {
    part.append(el('p', null, 'Connect your KORL Wallet to buy with $KORL and get wallet perks.'));
    button(part, 'Connect a wallet', () => {
      close();
      connect();
    });
  }
}

async function connect() {
  try {
    await zezoWallet.request({ method: 'eth_requestAccounts' });
    tone('coin');
    buzz(25);
    city().toast('Wallet connected');
  } catch (error) {
    const { code, message } = error as { code?: number; message?: string };
    if (code !== 4001) city().toast(message || 'Could not connect.');
  }
}
