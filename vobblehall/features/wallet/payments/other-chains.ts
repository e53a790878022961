import type { PayChain, PayQuote } from '../../../../records/wallet/payments.ts';
import type { Receipt } from '../../../core/wallet/chain.ts';
import { callWallet, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { ask } from '../../../shared/ask.ts';
import { fetchWithTimeout } from '../../../shared/fetch-with-timeout.ts';
import { type Order, quoteFor, requireOffer, sendPayment } from './payment-methods.ts';

const NATIVE = `0x${'0'.repeat(40)}`;
const POLL_INTERVAL_MS = 2500;
const MAX_POLLS = 151;

export interface Token {
  symbol: string;
  address: string;
}

interface Route {
  steps?: { kind: string; items: { data: Leg }[] }[];
  details?: { currencyIn?: { amountFormatted?: string } };
  message?: string;
}

interface Leg {
  chainId?: number;
  to: string;
  data?: string;
  value?: string;
}

/** The chains that players can pay from. For AVAX on the city's chain, there is `payAvax`. */
export const PAYCH: PayChain[] = JSON.parse(SETTINGS.payChains);

/** Returns the chains that have a coin to pay in. Empty without a swap service. */
export function openChains() {
  return SETTINGS.relay ? PAYCH.filter((chain) => tokensOf(chain).length) : [];
}

export function tokensOf({ id, nat, t }: PayChain): Token[] {
  const stable = Object.entries(t).map(([symbol, address]) => ({ symbol, address }));
  return id === SETTINGS.chainId || nat === 'AVAX' ? stable : [{ symbol: nat, address: NATIVE }, ...stable];
}

/** Pays in a coin of another chain, which is swapped to AVAX. Returns undefined if the player declines the price. */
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
    text: `It is swapped to AVAX for the KORLAN treasury. Your wallet will ask you to confirm.`,
    yes: 'Continue',
  });
  if (!isSure) return;
  if (steps.some(({ kind }) => kind !== 'transaction'))
    throw new Error('This token needs a signature. Pick another token or pay with AVAX.');
  const legs = steps.flatMap(({ items }) => items.map(({ data }) => data));
  if (!legs.length) throw new Error('No transaction was sent.');
  await requireOffer(order);
  return settle(async () => {
    let tx = '';
    for (const leg of legs) {
      stopped.throwIfAborted();
      await goTo(leg.chainId ?? chain.id, chain.n);
      say('Confirm in your wallet…');
      const { to, data = '0x', value = '0' } = leg;
      const worth = value !== '0' && { value: `0x${BigInt(value).toString(16)}` };
      tx = await sendPayment({ from, to, data, ...worth }, order);
      say(`Sent. Waiting for ${chain.n}…`);
      await payWait(tx, leg === legs.at(-1));
    }
    return tx;
  }, chain.id);
}

/** Finds a route that delivers AVAX to the payment contract, with the call that names the order. */
async function routeFor({ to, wei, data }: PayQuote, user: string, chain: PayChain, token: Token) {
  const answer = await fetchWithTimeout(SETTINGS.relay, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      user,
      // Gets the refund if the delivery fails.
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

/** Switches the wallet to another chain. Throws if it doesn't, as a payment on the wrong chain would be lost. */
async function goTo(id: number, name: string) {
  const isSwitched = async () => Number(await callWallet('eth_chainId')) === id;
  if (await isSwitched()) return;
  try {
    await callWallet('wallet_switchEthereumChain', { chainId: `0x${id.toString(16)}` });
  } catch (error) {
    if (isCancelled(error)) throw error;
    throw new Error(`Add ${name} to your wallet first.`);
  }
  if (!(await isSwitched()))
    throw new Error(`Your wallet is still on another network. Change it to ${name}.`);
}

/**
 * Waits for a transaction on another chain, which only the wallet can read. Throws after a timeout, unless it is the
 * payment itself, which may still arrive.
 */
async function payWait(hash: string, pays: boolean) {
  for (let tries = 0; tries < MAX_POLLS; tries++) {
    if (tries) await new Promise((done) => setTimeout(done, POLL_INTERVAL_MS));
    const receipt = await callWallet<Receipt | null>('eth_getTransactionReceipt', hash).catch(() => null);
    if (!receipt?.blockNumber) continue;
    if (receipt.status === '0x0') throw new Error('tx_failed');
    return;
  }
  if (!pays) throw new Error('tx_timeout');
}
