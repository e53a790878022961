import { phone } from '../bridge.ts';
import { sheet } from '../sheet.ts';
import { failure } from './failure.ts';
import { walletRows } from './wallet-rows.ts';

const TEXT = 'To buy with $KORL and get wallet perks. Pick how you want to play:';

/** Offers wallets to players whose browser has none. Each of them leaves this page, so the request always fails. */
export function webWallet() {
  const { metamaskLink, trustLink } = SETTINGS;
  const site = SETTINGS.siteAddress || location.origin;
  const game = `${site}/vobblehall/?app=zezo#zezo`;
  return new Promise<never>((_, refuse) => {
    const cancelled = () => refuse(failure(4001, 'Cancelled.'));
    const fill = (body: HTMLElement, close: () => void) => {
      const go = (address: string) => () => {
        close();
        phone((app) => app.openWalletLink(address));
      };
      walletRows(body, TEXT, [
        {
          icon: '🛡️',
          name: 'KORL Tessel Wallet',
          about: 'Bring your KORL wallet into KORL Zezo with your 24 recovery words',
          press: go(`${site}/privacy/wallet/?from=zezo`),
        },
        {
          icon: '🦊',
          name: 'MetaMask',
          about: 'Opens KORL Zezo inside MetaMask',
          press: go(`${metamaskLink}/dapp/${game.replace(/^https?:\/\//, '')}`),
        },
        {
          icon: '🔷',
          name: 'Trust Wallet',
          about: 'Opens KORL Zezo inside Trust Wallet',
          press: go(`${trustLink}/open_url?coin_id=60&url=${encodeURIComponent(game)}`),
        },
      ]);
    };
    sheet('Connect a wallet', fill, cancelled);
  });
}
