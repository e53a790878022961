import { callWallet, isCancelled } from './provider.ts';
import { endpoints, readChain } from './reads.ts';

const RETRY_DELAY_MS = 2000;
const MAX_ATTEMPTS = 91;

export interface Receipt {
  blockNumber: string | null;
  status?: string;
}

/** Switches the wallet to the city's chain, or throws, as payments on another chain would be lost. */
export async function avaxChain() {
  if (await isThere()) return;
  const chainId = `0x${SETTINGS.chainId.toString(16)}`;
  try {
    await callWallet('wallet_switchEthereumChain', { chainId });
  } catch (error) {
    if (isCancelled(error)) throw error;
    await callWallet('wallet_addEthereumChain', { chainId, ...description() });
  }
  // Some wallets agree without switching.
  if (!(await isThere())) throw new Error('wrong_chain');
}

/** Waits until a transaction is in a block, for up to three minutes. */
export async function waitRc(hash: string) {
  for (let tries = 0; tries < MAX_ATTEMPTS; tries++) {
    if (tries) await new Promise((done) => setTimeout(done, RETRY_DELAY_MS));
    const receipt = await readChain<Receipt | null>('eth_getTransactionReceipt', hash).catch(() => null);
    if (!receipt?.blockNumber) continue;
    if (receipt.status === '0x0') throw new Error('tx_failed');
    return receipt;
  }
  throw new Error('tx_timeout');
}

async function isThere() {
  return Number(await callWallet('eth_chainId')) === SETTINGS.chainId;
}

const names = new Map([
  ['local', 'KORL Zezo test chain'],
  ['fuji', 'Avalanche Fuji C-Chain'],
]);

function description() {
  const { chainNetwork, chainExplorer } = SETTINGS;
  return {
    chainName: names.get(chainNetwork) ?? 'Avalanche C-Chain',
    nativeCurrency: { name: 'AVAX', symbol: 'AVAX', decimals: 18 },
    rpcUrls: endpoints(),
    ...(chainExplorer && { blockExplorerUrls: [new URL(chainExplorer, location.href).href] }),
  };
}
