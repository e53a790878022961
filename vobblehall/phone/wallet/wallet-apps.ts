import { el } from '../../shared/elements.ts';
import { phone } from '../bridge.ts';
import { city } from '../city.ts';
import { button, sheet } from '../sheet.ts';

export type AppKey = 'metamask' | 'trust' | 'other';

interface WalletApp {
  icon: string;
  name: string;
  /** Its id in the phone's store. */
  store?: string;
  /** Links that pass a connection to the app, directly or through a website. */
  pair(address: string): string;
  pairByWeb?(address: string): string;
  open: string;
}

const { metamaskLink, trustLink } = SETTINGS;

/** Wallet apps that connect through the relay. */
export const WALLETS: Record<AppKey, WalletApp> = {
  metamask: {
    icon: '🦊',
    name: 'MetaMask',
    store: 'io.metamask',
    pair: (address) => `metamask://wc?uri=${encodeURIComponent(address)}`,
    pairByWeb: (address) => `${metamaskLink}/wc?uri=${encodeURIComponent(address)}`,
    open: 'metamask://',
  },
  trust: {
    icon: '🔷',
    name: 'Trust Wallet',
    store: 'com.wallet.crypto.trustapp',
    pair: (address) => `trust://wc?uri=${encodeURIComponent(address)}`,
    pairByWeb: (address) => `${trustLink}/wc?uri=${encodeURIComponent(address)}`,
    open: 'trust://',
  },
  other: { icon: '🔗', name: 'Other wallet', pair: (address) => address, open: 'wc:' },
};

/** Opens a wallet app. If there is an `address`, the app shows a connection to accept. */
export function openWalletApp(key: AppKey, address?: string) {
  const app = WALLETS[key];
  const links = address ? [app.pair(address), app.pairByWeb?.(address)] : [app.open];
  if (links.some((link) => link && phone((app) => app.openWalletLink(link)))) return;
  if (app.store) installSheet(app.name, app.store);
  else city().toast('No wallet app found that can connect. Install MetaMask or Trust Wallet.');
}

function installSheet(name: string, store: string) {
  sheet(`Install ${name}`, (body, close) => {
    body.append(el('p', null, `${name} is not on this phone yet. Install it, then tap Connect again.`));
    button(body, `Get ${name}`, () => {
      phone((app) => app.openUrl(`market://details?id=${store}`));
      close();
    });
  });
}
