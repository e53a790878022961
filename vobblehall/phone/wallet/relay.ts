import { phone } from '../bridge.ts';
import { connected, forget, setAcct, setMode } from './account.ts';
import { failure, firstAccount } from './failure.ts';
import type { RelayClient } from './relay.module.ts';
import { type AppKey, openWalletApp } from './wallet-apps.ts';

const client = '/vobblehall/phone/wallet/relay.module.js';
let starting: Promise<RelayClient> | undefined;
/** Which app the player is about to connect. */
let chosen: AppKey = 'other';

/** Starts the client of the relay between wallet apps and pages, once; after a failure the next call tries again. */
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

/** Connects a wallet app. Until that has worked, the wallet that was connected before stays. */
export async function wcConnect(app: AppKey) {
  chosen = app;
  const relay = await wcInit();
  // A session belongs to the app that made it, and to the account that was chosen there.
  const isThere = connected.app === app && !connected.account;
  const account = firstAccount(isThere && relay.accounts()) ?? firstAccount(await relay.connect());
  if (!account) throw failure(4001, 'No account from the wallet.');
  setMode('wc', app);
  setAcct(account);
  return account;
}

/** Asks the connected app, and brings it to the front for the player to answer. */
export async function wcRequest(method: string, params: unknown[] = []) {
  const relay = await wcInit();
  if (!relay.accounts()) {
    forget();
    throw failure(4100, 'Your wallet disconnected. Connect again.');
  }
  const answer = relay.request(method, params);
  setTimeout(() => {
    const link = relay.appLink();
    if (!isAppLink(link) || !phone((it) => it.openWalletLink(link))) openWalletApp(connected.app ?? 'other');
  }, 350);
  return answer;
}

/** Ends the connection, also for the wallet app. */
export async function disconnect() {
  const wasThere = connected.mode === 'wc';
  forget();
  if (wasThere) await (await wcInit()).end();
}

/** Wallets name their own address. It must lead to an app, never to something that the phone would run or read. */
function isAppLink(link?: string): link is string {
  return /^(?!(javascript|data|file|content|intent|blob):)[a-z][a-z\d+.-]*:/i.test(link ?? '');
}
