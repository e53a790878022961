import { readChain } from '../../shared/read-chain.ts';
import { chainName } from '../../shared/real.ts';
import type { WalletProvider } from '../../shared/wallet-provider.ts';
import { allListeners, connected, ignore, listen } from './account.ts';
import { chooseWallet } from './choose-wallet.ts';
import { failure } from './failure.ts';
import { disconnect, wcRequest } from './relay.ts';
import { viaWallet, walletAnswered } from './wallet-app.ts';
import { webWallet } from './web-wallet.ts';

interface Request {
  method: string;
  params?: unknown[];
}

type Listener = (value: unknown) => void;

const CHAIN = `0x${SETTINGS.chainId.toString(16)}`;
const PERMISSION = [{ parentCapability: 'eth_accounts' }];
/** The browser's wallet, for a game that was opened from the home screen. */
const browserWallet = globalThis.DeduVevu ? undefined : globalThis.ethereum;

const accounts = () => (connected.account ? [connected.account] : []);

async function connect() {
  return connected.account ?? chooseWallet();
}

async function sign({ method, params }: Request) {
  if (!connected.account) throw failure(4100, 'Connect your wallet first.');
  return connected.mode === 'wc' ? wcRequest(method, params) : viaWallet(method, params);
}

function switchChain({ params }: Request) {
  const [chain] = (params ?? []) as [{ chainId?: string }?];
  if (chain?.chainId?.toLowerCase() !== CHAIN) throw failure(4902, `KORL Zezo plays on ${chainName()}.`);
  return null;
}

function refuseOld() {
  throw failure(4200, 'Not supported. Use personal_sign.');
}

type Answers = Map<string, (request: Request) => unknown>;

/** Methods that the player's wallet answers, or whose answer is known. All others are sent to the chain. */
const inApp: Answers = new Map<string, (request: Request) => unknown>([
  ['eth_chainId', () => CHAIN],
  ['net_version', () => String(SETTINGS.chainId)],
  ['eth_accounts', accounts],
  ['eth_coinbase', () => connected.account],
  ['eth_requestAccounts', async () => [await connect()]],
  ['wallet_requestPermissions', () => chooseWallet().then(() => PERMISSION)],
  ['wallet_getPermissions', () => (connected.account ? PERMISSION : [])],
  ['wallet_revokePermissions', () => disconnect().then(() => null)],
  ['wallet_switchEthereumChain', switchChain],
  ['wallet_addEthereumChain', switchChain],
  ['personal_sign', sign],
  ['eth_sendTransaction', sign],
  ['eth_signTypedData_v4', sign],
  ['eth_sign', refuseOld],
  ['eth_signTypedData', refuseOld],
  ['eth_signTypedData_v3', refuseOld],
]);

const needsWallet = [
  'eth_requestAccounts',
  'wallet_requestPermissions',
  'personal_sign',
  'eth_sendTransaction',
  'eth_signTypedData_v4',
];
/** For a game from the home screen, in a browser without a wallet. */
const withoutWallet: Answers = new Map([
  ...inApp,
  ...needsWallet.map((method) => [method, webWallet] as const),
  ['eth_accounts', () => []],
]);

/** The browser's wallet. Undefined in the phone app, which opens wallet apps instead. */
export function walletInBrowser(): WalletProvider | undefined {
  return globalThis.DeduVevu ? undefined : (globalThis.korlTessel ?? browserWallet);
}

export const zezoWallet = {
  isDeduVevu: true,
  isMetaMask: false,
  chainId: CHAIN,
  networkVersion: String(SETTINGS.chainId),
  get selectedAddress() {
    return connected.account;
  },
  isConnected: () => true,
  async request(call: Request): Promise<unknown> {
    const browsers = walletInBrowser();
    if (browsers) return browsers.request(call);
    const answer = (globalThis.DeduVevu ? inApp : withoutWallet).get(call.method);
    return answer ? answer(call) : readChain(call.method, ...(call.params ?? []));
  },
  on(event: string, listener: Listener) {
    listen(event, listener);
    walletInBrowser()?.on(event, listener);
    return zezoWallet;
  },
  addListener: (event: string, listener: Listener) => zezoWallet.on(event, listener),
  removeListener(event: string, listener: Listener) {
    ignore(event, listener);
    walletInBrowser()?.removeListener(event, listener);
    return zezoWallet;
  },
  removeAllListeners(event?: string) {
    for (const [name, listener] of allListeners(event)) zezoWallet.removeListener(name, listener);
    return zezoWallet;
  },
};

export function installWallet() {
  globalThis.__zezoWallet = walletAnswered;
  globalThis.zezoWallet = zezoWallet;
  globalThis.ethereum = zezoWallet;
}
