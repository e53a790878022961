import type { PayChain, PayQuote } from '../../../../records/wallet/payments.ts';
import type { Receipt } from '../../../core/wallet/chain.ts';
import { askWallet, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { ask } from '../../../shared/ask.ts';
import { fetchWithTimeout } from '../../../shared/fetch-with-timeout.ts';
import { thenConfirm } from '../../../shared/real.ts';
import { needStill, type Order, quoteFor, sendHere } from './roads.ts';

/** How every chain calls its own coin. */
const NATIVE = `0x${'0'.repeat(40)}`;
const PAUSE = 2500;
const TRIES = 151;

export interface Token {
  symbol: string;
  address: string;
}

interface Route {
  steps?: { kind: string; items: { data: Leg }[] }[];
  details?: { currencyIn?: { amountFormatted?: string } };
  /** Why there is none. */
  message?: string;
}

interface Leg {
  chainId?: number;
  to: string;
  data?: string;
  value?: string;
}

/** The chains that players can pay from. AVAX on the city's own has a way of its own. */
export const PAYCH: PayChain[] = JSON.parse(SETTINGS.payChains);

/** Those with a coin to pay in; none while nobody swaps them. */
export function openChains() {
  return SETTINGS.relay ? PAYCH.filter((chain) => tokensOf(chain).length) : [];
}

export function tokensOf({ id, nat, t }: PayChain): Token[] {
  const stable = Object.entries(t).map(([symbol, address]) => ({ symbol, address }));
  return id === SETTINGS.chainId || nat === 'AVAX' ? stable : [{ symbol: nat, address: NATIVE }, ...stable];
}

/** Pays in a coin of another chain, which is swapped on the way. Nothing when the player doesn't agree to the price. */
export async function payToken(order: Order, chain: PayChain, token: Token) {
  const { intent, label, say, stopped, settle } = order;
  say('Connect your wallet…');
  const from = await pzWallet();
  stopped.throwIfAborted();
  const quote = await quoteFor(intent);
  const { steps, details, message } = await routeFor(quote, from, chain, token);
  if (!steps?.length) throw new Error(message || 'No route for this token. Try another one.');
  const amount = Number(details?.currencyIn?.amountFormatted);
  const price = `${amount ? Number(amount.toPrecision(5)) : '?'} ${token.symbol} on ${chain.n}`;
  const isSure = await ask({
    title: `${label}: about ${price} (about $${quote.usd.toFixed(2)} + network fees)`,
    text: `It is swapped to AVAX for the KORLAN treasury. ${thenConfirm()}`,
    yes: 'Continue',
  });
  if (!isSure) return;
  if (steps.some(({ kind }) => kind !== 'transaction'))
    throw new Error('This token needs a signature. Pick another token or pay with AVAX.');
  const legs = steps.flatMap(({ items }) => items.map(({ data }) => data));
  if (!legs.length) throw new Error('No transaction was sent.');
  await needStill(order);
  return settle(async () => {
    let tx = '';
    for (const leg of legs) {
      stopped.throwIfAborted();
      await goTo(leg.chainId ?? chain.id, chain.n);
      say('Confirm in your wallet…');
      const { to, data = '0x', value = '0' } = leg;
      const worth = value !== '0' && { value: `0x${BigInt(value).toString(16)}` };
      tx = await sendHere({ from, to, data, ...worth }, stopped);
      say(`Sent. Waiting for ${chain.n}…`);
      await payWait(tx, leg === legs.at(-1));
    }
    return tx;
  }, chain.id);
}

/** What to send so that the city's contract gets its AVAX, together with the call that names the purchase. */
async function routeFor({ to, wei, data }: PayQuote, user: string, chain: PayChain, token: Token) {
  const answer = await fetchWithTimeout(SETTINGS.relay, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      user,
      // Whatever can't be delivered goes back there.
      recipient: user,
      originChainId: chain.id,
      destinationChainId: SETTINGS.chainId,
      originCurrency: token.address,
      destinationCurrency: NATIVE,
      amount: wei,
      tradeType: 'EXACT_OUTPUT',
      txs: [{ to, value: wei, data }],
      referrer: location.host,
    }),
  });
  return (await answer.json()) as Route;
}

/** What is sent on another chain than the one meant is lost. */
async function goTo(id: number, name: string) {
  const there = async () => Number(await askWallet('eth_chainId')) === id;
  if (await there()) return;
  try {
    await askWallet('wallet_switchEthereumChain', { chainId: `0x${id.toString(16)}` });
  } catch (error) {
    if (isCancelled(error)) throw error;
    throw new Error(`Add ${name} to your wallet first.`);
  }
  if (!(await there())) throw new Error(`Your wallet is still on another network. Change it to ${name}.`);
}

/** Waits for a transaction on the wallet's chain, which only the wallet can read. What pays may still come after that. */
async function payWait(hash: string, pays: boolean) {
  for (let tries = 0; tries < TRIES; tries++) {
    if (tries) await new Promise((done) => setTimeout(done, PAUSE));
    const receipt = await askWallet<Receipt | null>('eth_getTransactionReceipt', hash).catch(() => null);
    if (!receipt?.blockNumber) continue;
    if (receipt.status === '0x0') throw new Error('tx_failed');
    return;
  }
  if (!pays) throw new Error('tx_timeout');
}
