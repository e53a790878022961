import { el } from '../../shared/elements.ts';
import { city } from '../city.ts';
import { openTab } from '../controls/panel-sheet.ts';
import { button, section } from '../sheet.ts';
import { connected } from '../wallet/account.ts';
import { short } from '../wallet/failure.ts';
import { walletInBrowser, zezoWallet } from '../wallet/provider.ts';
import { disconnect } from '../wallet/relay.ts';
import { WALLETS } from '../wallet/wallet-apps.ts';

export function walletSection(body: HTMLElement, close: () => void) {
  const part = section(body, 'Wallet');
  const { account, mode, app } = connected;
  const isInApp = Boolean(globalThis.DeduVevu);
  if (walletInBrowser()) {
    part.append(el('p', null, 'Your wallet is ready in this app. Payments ask it for approval.'));
    perks(part, close);
  } else if (isInApp && account) {
    const name = mode === 'wc' ? WALLETS[app ?? 'other'].name : 'KORL Wallet';
    part.append(
      el('b', null, `${short(account)} · ${name}`),
      el('small', null, `Payments open ${name}. You approve each one there.`),
    );
    const leave = () => {
      disconnect();
      close();
    };
    perks(part, close);
    button(part, 'Disconnect', leave, 'btn ghost');
  } else {
    const walletName = isInApp ? 'your wallet (KORL Wallet, MetaMask, Trust…)' : 'a wallet';
    part.append(el('p', null, `Connect ${walletName} to buy with $KORL and get wallet perks.`));
    button(part, 'Connect a wallet', () => {
      close();
      // The player has already been told about errors.
      zezoWallet.request({ method: 'eth_requestAccounts' }).catch(() => {});
    });
  }
}

/** A linked wallet brings perks in the city. */
function perks(part: HTMLElement, close: () => void) {
  if (!city().hasScreen('holder')) return;
  const show = () => {
    close();
    openTab('holder');
  };
  button(part, 'Wallet perks', show);
}
