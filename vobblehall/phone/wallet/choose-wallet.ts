import { phone } from '../bridge.ts';
import { city } from '../city.ts';
import { buzz, tone } from '../feedback.ts';
import { sheet } from '../sheet.ts';
import { setAcct, setMode } from './account.ts';
import { failure, firstAccount, short } from './failure.ts';
import { wcConnect } from './relay.ts';
import { viaWallet } from './wallet-app.ts';
import { type AppKey, WALLETS } from './wallet-apps.ts';
import { walletRows } from './wallet-rows.ts';

const TEXT = 'To buy with $KORL and get wallet perks. You approve every payment in your wallet app.';
let open: Promise<string> | undefined;

/** Lets the player choose a wallet, and resolves to its account. Concurrent calls share a dialog. */
export function chooseWallet() {
  open ??= new Promise<string>((settle, refuse) => {
    sheet(
      'Connect a wallet',
      (body, close) => {
        const connectAndClose = (connect: () => Promise<string>) => () => {
          settle(connectWith(connect));
          close();
        };
        walletRows(body, TEXT, [
          { icon: '🛡️', name: 'KORL Wallet', about: aboutOurs(), press: connectAndClose(connectOurs) },
          ...(['metamask', 'trust', 'other'] as const).map((key) => ({
            icon: WALLETS[key].icon,
            name: WALLETS[key].name,
            about: aboutApp(key),
            press: connectAndClose(() => wcConnect(key)),
          })),
        ]);
      },
      () => {
        // A wallet app may never answer, so the next tap shows the choice again.
        open = undefined;
        refuse(failure(4001, 'Cancelled.'));
      },
    );
  });
  return open;
}

async function connectWith(connect: () => Promise<string>) {
  try {
    const account = await connect();
    tone('coin');
    buzz(25);
    city().toast(`Wallet connected · ${short(account)}`);
    return account;
  } catch (error) {
    const { code, message } = error as { code?: number; message?: string };
    if (code !== 4001) city().toast(message || 'Could not connect.');
    throw error;
  }
}

async function connectOurs() {
  const account = firstAccount(await viaWallet('eth_requestAccounts'));
  if (!account) throw failure(-32603, 'The wallet gave no answer.');
  setMode('korl');
  setAcct(account);
  return account;
}

function aboutOurs() {
  if (phone((app) => app.walletInstalled()) === 2) return 'Recommended · keeps your keys safe, brings perks';
  return `Recommended · free on ${new URL(SETTINGS.siteAddress || location.origin).host}`;
}

function aboutApp(key: AppKey) {
  const { store } = WALLETS[key];
  if (!store) return 'Any app with WalletConnect';
  return phone((app) => app.hasApp(store)) ? 'Installed' : 'Not installed yet';
}
