/** The exchange page: swaps AVAX and $KORL with the visitor's wallet. */

import { encodeFunctionData, type Hex } from 'viem';
import { KorlAbi, KorlSwapAbi } from '../contracts/abi.ts';
import { amount } from '../contracts/in-words.ts';
import type { TradeClaim } from '../records/wallet/trading.ts';
import { rephrase } from '../vobblehall/core/errors.ts';
import { avaxChain, waitRc } from '../vobblehall/core/wallet/chain.ts';
import { callWallet, GE, isCancelled, pzWallet } from '../vobblehall/core/wallet/provider.ts';
import { v3Call } from '../vobblehall/core/wallet/reads.ts';
import { callEdgeFunction } from '../vobblehall/shared/edge.ts';
import { $, say } from '../vobblehall/shared/elements.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../vobblehall/shared/number-input.ts';
import { chainName } from '../vobblehall/shared/real.ts';
import { requestOrder } from '../vobblehall/shared/request-order.ts';
import { typedWei } from '../vobblehall/shared/wei.ts';

const { korlSwap, korlToken } = SETTINGS as Record<'korlSwap' | 'korlToken', Hex>;
const form = $<HTMLFormElement>('swap') as HTMLFormElement;
const field = $<HTMLInputElement>('amount') as HTMLInputElement;
const coin = $<HTMLSelectElement>('coin') as HTMLSelectElement;
const quoteLine = $('quote');
const progress = $('progress');
const button = form.querySelector('button') as HTMLButtonElement;

type Way = 'buy' | 'sell';
const names = { buy: ['AVAX', '$KORL'], sell: ['$KORL', 'AVAX'] } as const;
const newQuestion = requestOrder();
/** The output that the page has shown for the amount in the field. */
let told = 0n;

async function quote(way: Way, wei: bigint) {
  const functionName = way === 'buy' ? 'quoteBuy' : 'quoteSell';
  return BigInt(
    await v3Call(korlSwap, encodeFunctionData({ abi: KorlSwapAbi, functionName, args: [wei] } as const)),
  );
}

/** Ignores outdated answers. */
async function showQuote() {
  const { isLatest } = newQuestion();
  const way = coin.value as Way;
  say(quoteLine, '');
  told = 0n;
  if (!numberIn(field)) return;
  const wei = typedWei(field.value);
  const out = await quote(way, wei).catch(() => 0n);
  if (!isLatest()) return;
  told = out;
  const got = `You get ≈ ${amount(out, way === 'buy' ? 0 : 5)} ${names[way][1]}`;
  say(quoteLine, out ? got : 'No price right now. Try again in a moment.');
}

async function allow(from: string, wei: bigint) {
  const spender = { abi: KorlAbi, functionName: 'allowance', args: [from as Hex, korlSwap] } as const;
  if (BigInt(await v3Call(korlToken, encodeFunctionData(spender))) >= wei) return;
  say(progress, 'Allow the exchange to take this $KORL…');
  const data = encodeFunctionData({ abi: KorlAbi, functionName: 'approve', args: [korlSwap, wei] });
  await waitRc(await callWallet('eth_sendTransaction', { from, to: korlToken, data }));
}

async function swap(way: Way, wei: bigint) {
  const agreed = told;
  say(progress, 'Connect your wallet…');
  const from = await pzWallet();
  await avaxChain();
  if (way === 'sell') await allow(from, wei);
  const out = await quote(way, wei);
  // Accepts at most one per cent less than shown.
  const least = (out * 99n) / 100n;
  if (out < (agreed * 99n) / 100n) {
    void showQuote();
    throw new Error('price moved');
  }
  say(progress, 'Confirm in your wallet…');
  const trade =
    way === 'buy'
      ? {
          data: encodeFunctionData({ abi: KorlSwapAbi, functionName: 'buy', args: [from as Hex, least] }),
          value: `0x${wei.toString(16)}`,
        }
      : { data: encodeFunctionData({ abi: KorlSwapAbi, functionName: 'sell', args: [wei, least] }) };
  const tx = await callWallet<string>('eth_sendTransaction', { from, to: korlSwap, ...trade });
  say(progress, `Sent. Waiting for ${chainName()}…`);
  // The swap may still succeed if the next step fails, so clear the field to prevent a second one.
  field.value = '';
  showQuote();
  await waitRc(tx);
  const got = `✅ You got about ${amount(out, way === 'buy' ? 0 : 5)} ${names[way][1]}.`;
  say(progress, got, 'up');
  say(progress, `${got} ${await broughtBy(tx)}`, 'up');
}

/** The city coins for this trade. They are paid even if this request fails. */
async function broughtBy(tx: string) {
  const brought = await callEdgeFunction<TradeClaim>('zezo-trade', { tx }).catch(() => ({ error: 'away' }));
  // Makes the game reload its bonuses.
  window.parent.postMessage('korl-traded', location.origin);
  const { coins, error }: TradeClaim = brought;
  if (error) return 'Its coins reach your city soon.';
  if (coins === undefined) return 'Link this wallet to your city to get coins for the next one.';
  return `🪙 +${coins.toLocaleString('en-US')} city coins for the player who linked this wallet.`;
}

function whatFailed(error: unknown) {
  if (isCancelled(error)) return 'You cancelled.';
  const { message = error } = (error ?? {}) as { message?: unknown };
  if (/price moved/.test(String(message))) return 'The price moved meanwhile. Try again.';
  if (/insufficient|exceeds/i.test(String(message))) return 'There isn’t enough in your wallet.';
  return rephrase(error) ?? `That did not work: ${String(message).slice(0, 120)}`;
}

takeNumbers(field, { parts: true }).oninput = showQuote;
coin.onchange = showQuote;
form.onsubmit = async (event) => {
  event.preventDefault();
  if (reportInvalidNumber(field)) return;
  if (!GE()) return say(progress, 'Open this page in your wallet app (MetaMask, Core, Rabby).', 'dn');
  button.disabled = true;
  await swap(coin.value as Way, typedWei(field.value)).catch((error) =>
    say(progress, whatFailed(error), 'dn'),
  );
  button.disabled = false;
};
