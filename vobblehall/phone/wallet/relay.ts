import { phone } from '../bridge.ts';
import { connected, forget, setAcct, setMode } from './account.ts';
import { failure, firstAccount } from './failure.ts';
import type { RelayClient } from './relay.module.ts';
import { type AppKey, openWalletApp } from './wallet-apps.ts';

const client = '/vobblehall/phone/wallet/relay.module.js';
let starting: Promise<RelayClient> | undefined;
/** The app that the player is about to connect. */
let chosen: AppKey = 'other';

/** Starts the client of the relay once. After a failure, the next call retries. */
export function wcInit() {
  starting ??= start().catch((reason) => {
    starting = undefined;
    console.warn('The wallet relay did not start', reason);
    throw failure(4900, 'Other wallets are not in this version of the app yet.');
  });
  return starting;
}

async function start() {
  if (!SETTINGS.walletRelay) throw new Error('It has no project id.');
  const { startRelay }: typeof import('./relay.module.ts') = await import(client);
  return startRelay({
    settings: SETTINGS,
    site: SETTINGS.siteAddress || location.origin,
    showLink: (address) => openWalletApp(chosen, address),
    accountsChanged(accounts) {
      if (connected.mode === 'wc') setAcct(firstAccount(accounts) ?? null);
    },
    ended() {
      if (connected.mode === 'wc') forget();
    },
  });
}

/** Connects a wallet app. The previous wallet stays until that has worked. */
export async function wcConnect(app: AppKey) {
  chosen = app;
  const relay = await wcInit();
  // A session belongs to one app, and to the account that was chosen there.
  const isThere = connected.app === app && !connected.account;
  const account = firstAccount(isThere && relay.accounts()) ?? firstAccount(await relay.connect());
  if (!account) throw failure(4001, 'No account from the wallet.');
  setMode('wc', app);
  setAcct(account);
  return account;
}

/** Sends a request to the connected app, and opens it, so that the player can answer. */
export async function wcRequest(method: string, params: unknown[] = []) {
  const relay = await wcInit();
  if (!relay.accounts()) {
    forget();
    throw failure(4100, 'Your wallet disconnected. Connect again.');
  }
  const answer = relay.request(method, params);
  setTimeout(() => {
    const link = relay.appLink();
    if (!isAppLink(link) || !phone((app) => app.openWalletLink(link)))
      openWalletApp(connected.app ?? 'other');
  }, 350);
  return answer;
}

/** Also ends the session in the wallet app. */
export async function disconnect() {
  const wasThere = connected.mode === 'wc';
  forget();
  if (wasThere) await (await wcInit()).end();
}

/** Wallets send their own address. It must open an app, and nothing that the phone would run or read. */
function isAppLink(link?: string): link is string {
  return /^(?!(javascript|data|file|content|intent|blob):)[a-z][a-z\d+.-]*:/i.test(link ?? '');
}
