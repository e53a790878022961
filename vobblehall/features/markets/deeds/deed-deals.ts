import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { avaxChain } from '../../../core/wallet/chain.ts';
import { GE, isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { v3Call } from '../../../core/wallet/reads.ts';
import { tileCard, zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { KEY, SB } from '../../../shared/address.ts';
import { ask } from '../../../shared/ask.ts';
import { hex64 } from '../../../shared/wei.ts';
import { txNotice } from '../../wallet/notices.ts';
import { allow, sendUntil } from '../../wallet/transactions.ts';
import { DEED, dLoad, dShort, myWallet } from './deed-state.ts';
import { type MarketCall, mktTx } from './nft-market.ts';

/** What runs now: pressed again, it would be sent twice. */
const running = new Set<string>();

/**
 * Sends a call about a deed: `needWei` is the $KORL that it takes, `valWei` the AVAX. Resolves once the city knows what came
 * of it; with null when nothing was done, and the player has been told why.
 */
export async function dSend(
  data: string,
  button: HTMLButtonElement | null,
  success: string,
  needWei?: bigint | null,
  valWei?: bigint | null,
) {
  const contract = DEED.d?.contract;
  const refusal = running.has(data)
    ? 'Your wallet still waits for an answer.'
    : whyNot(contract, data, needWei);
  if (refusal || !contract) {
    toast(refusal);
    return null;
  }
  running.add(data);
  if (button) button.disabled = true;
  try {
    const from = await pzWallet();
    // Whatever pays nothing is for the holder alone, but for taking back one's own offer.
    const isHolders = !needWei && !valWei && !data.startsWith('0xef706adf');
    if (isHolders && !isHolder(from, myWallet())) return null;
    await avaxChain();
    if ((needWei || valWei) && !(await isRightWallet(from, 'deed', 'own the building in the game')))
      return null;
    const trade = mktTx(contract, data);
    const call = trade && 'to' in trade ? trade : { to: contract, data };
    if ('nft' in call) await mktPrep(from, contract, call, needWei);
    toast('Confirm in your wallet…');
    const value = valWei ? { value: `0x${valWei.toString(16)}` } : {};
    const transaction = { from, to: call.to, data: call.data, ...value };
    const hash = await sendUntil(
      transaction,
      () => isDone(data, from),
      () => toast('Sent. Waiting for Avalanche…'),
    );
    txNotice(hash, success);
    const answer = await haveRead('zezo-deeds', hash ? { tx: hash } : {});
    toast(success);
    if (/Bought|yours/.test(success)) confetti();
    await readAgain();
    return answer;
  } catch (error) {
    const text = whatFailed(error);
    if (text) toast(text);
    // Somebody else may have been faster.
    if (text) void readAgain();
    return null;
  } finally {
    running.delete(data);
    if (button) button.disabled = false;
  }
}

function whyNot(contract: string | undefined, data: string, needWei?: bigint | null) {
  if (!contract) return 'The deeds open as soon as the contract is live.';
  if (!GE()) return 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to trade deeds.';
  const trade = mktTx(contract, data);
  if (trade && 'closed' in trade) return 'Trading deeds in the new $KORL opens in a moment. Try again soon.';
  return !trade && needWei ? 'Deeds are sold in AVAX now.' : '';
}

/** Whether the account that is connected holds what the player wants to sell. */
export function isHolder(connected: string, holder: string) {
  if (connected === holder) return true;
  toast(`Your wallet is on another account. Change to ${dShort(holder)} there and try again.`);
  return false;
}

/** What is bought goes to the wallet that pays, which the city may not know. */
export async function isRightWallet(paying: string, thing: string, use: string) {
  const linked = ZEZO.me?.wallet?.toLowerCase();
  if (linked === paying) return true;
  const known = linked ? `Your linked wallet is ${dShort(linked)}. ` : 'You have no linked wallet yet. ';
  return ask({
    title: `The ${thing} goes to the wallet you pay with (${dShort(paying)}).`,
    text: `${known}Link this wallet in Holder perks to ${use}.\nContinue?`,
    yes: 'Continue',
  });
}

/** Has the market allowed to take what the trade needs: the token, or some $KORL. */
export async function mktPrep(
  from: string,
  contract: string,
  { to, nft }: MarketCall,
  needWei?: bigint | null,
) {
  const isAllowed = async () => BigInt(await v3Call(contract, `0xe985e9c5${hex64(from)}${hex64(to)}`)) > 0n;
  if (nft && !(await isAllowed())) {
    toast('Step 1: allow the KORLAN market to move this NFT when it sells…');
    await sendUntil({ from, to: contract, data: `0xa22cb465${hex64(to)}${hex64(1)}` }, isAllowed);
  }
  if (needWei)
    await allow(from, to, needWei, () => toast('Step 1 of 2: allow the KORLAN market to use this $KORL…'));
}

/** Whether the chain shows what a call was to do. Wallets don't always tell that they have sent it. */
async function isDone(data: string, from: string) {
  const [token = 0n, amount = 0n] = words(data.slice(10));
  const deeds = DEED.d?.contract ?? '';
  const market = SETTINGS.nftMarket;
  const thing = `${hex64(deeds)}${hex64(token)}`;
  const isMine = async () =>
    words((await v3Call(deeds, `0x6352211e${hex64(token)}`)).slice(2))[0] === BigInt(from);
  const price = async () => words((await v3Call(market, `0x0007df30${thing}`)).slice(2))[1];
  const offer = async () => words((await v3Call(market, `0xd3f494cc${thing}${hex64(from)}`)).slice(2))[0];
  switch (data.slice(2, 10)) {
    case '08567145':
      return (await price()) === amount;
    case 'bf5a4dd3':
      return (await price()) === 0n;
    case '05b7cdd3':
      return (await offer()) === amount;
    case 'ef706adf':
      return (await offer()) === 0n;
    case '9589d7b9':
      return !(await isMine());
    default:
      return isMine();
  }
}

function words(hex: string) {
  return (hex.match(/.{64}/g) ?? []).map((word) => BigInt(`0x${word}`));
}

/** Has the city read the chain, which it also does by itself. */
export async function haveRead(what: 'zezo-deeds' | 'zezo-landmark', body: object = {}): Promise<object> {
  const headers = { apikey: KEY, 'Content-Type': 'application/json' };
  const request = { method: 'POST', headers, body: JSON.stringify(body) };
  return fetch(`${SB}/functions/v1/${what}`, request)
    .then((answer) => answer.json())
    .catch(() => ({}));
}

async function readAgain() {
  await dLoad(true);
  ZEZO.at = 0;
  await zezoLoad(true);
  tileCard();
  zezoPanel();
}

/** Nothing when the player has said no. Whether there is enough $KORL was asked before. */
export function whatFailed(error: unknown) {
  const { message = error } = (error ?? {}) as { message?: unknown };
  const text = String(message);
  if (isCancelled(error) || /cancel|denied|rejected/i.test(text)) return '';
  if (text === 'tx_failed')
    return 'The transaction failed, and nothing was paid. Somebody else may have been faster.';
  if (CERR[text]) return CERR[text];
  if (/insufficient|exceeds balance/i.test(text)) return 'Not enough AVAX in this wallet.';
  if (/revert/i.test(text)) return 'Somebody else was faster, or the price has changed. Look again.';
  return `Not done: ${text.slice(0, 90)}`;
}
