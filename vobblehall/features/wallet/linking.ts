import type { Perks } from '../../../records/wallet/holdings.ts';
import { LINK_TITLE, proofText } from '../../../records/wallet/proof.ts';
import { invalidateAnswers } from '../../core/answer-cache.ts';
import { rephrase, textOf } from '../../core/errors.ts';
import { toast } from '../../core/message.ts';
import { handle } from '../../core/player.ts';
import { hdr } from '../../core/token.ts';
import { callWallet, isCancelled, pzWallet } from '../../core/wallet/provider.ts';
import { ZEZO } from '../../map/state.ts';
import { zezoLoad } from '../../map/sync/loading.ts';
import { ask } from '../../shared/ask.ts';
import { cityNow } from '../../shared/city-clock.ts';
import { callEdgeFunction } from '../../shared/edge.ts';
import { el, say } from '../../shared/elements.ts';
import { shortAddress } from '../../shared/format.ts';
import { ADB } from './korl-balance.ts';

const refusals = new Map([
  ['wallet_in_use', 'This wallet is linked to another account.'],
  ['wallet_had', 'The play money in this wallet is another player’s. Pick another account in your wallet.'],
  ['bad_signature', 'The signature did not match.'],
  ['expired', 'The signature expired. Try again.'],
  ['no_wallet', 'Link a wallet first.'],
  ['sign_in', 'Sign in first.'],
]);

/** Whether the server has refused the last wallet. */
let wasRefused = false;

/** Links a wallet to the player's account by a signed message. Reports the progress in `line`. */
export async function v3Link(button: HTMLButtonElement | null, line: HTMLElement | null) {
  try {
    say(line, 'Connect your wallet…');
    // Lets the player pick an account, as a connected wallet would return the same one again.
    const address = await pzWallet(wasRefused || Boolean(ZEZO.me?.wallet));
    // Read after the wallet has answered, as another device may have linked one meanwhile.
    const linked = ZEZO.me?.wallet;
    if (address === linked) {
      say(
        line,
        'That is the wallet that is linked now. Pick another account in your wallet, then sign.',
        'dn',
      );
      return;
    }
    if (linked && !(await confirmReplacement(linked, address))) return say(line, 'You cancelled.', 'dn');
    say(line, 'Sign the message in your wallet…');
    const proof = await linkProof(address);
    say(line, 'Checking your $KORL…');
    wasRefused = !(await v3Fn(proof, button, line, '✅ Wallet linked. Your perks are active.'));
  } catch (error) {
    const refusal = refusals.get(textOf(error));
    wasRefused ||= Boolean(refusal);
    const message = refusal ?? rephrase(error) ?? textOf(error).slice(0, 120);
    say(line, isCancelled(error) ? 'You cancelled.' : message, 'dn');
  }
}

/** Links a wallet from any screen. Repeats the result in a toast, as the screen may be rebuilt without the line. */
export async function linkHere(button: HTMLButtonElement | null = null, line: HTMLElement = el('p')) {
  await v3Link(button, line);
  if (line.textContent) toast(line.textContent);
}

/** Asks first, as everything that belongs to the old wallet leaves the player's city. */
function confirmReplacement(linked: string, next: string) {
  return ask({
    title: `Link ${shortAddress(next)} in place of ${shortAddress(linked)}?`,
    text: 'Buildings with a deed, your palace and works on the maps belong to the old wallet, and leave your city. What you changed on a house that you placed at Korl Lakes would be gone. Agents with a wallet of their own rest until they get a new one.',
    yes: 'Link it',
  });
}

export async function linkProof(address: string) {
  return { action: 'link', ...(await provenWallet(LINK_TITLE, address)) };
}

/** Lets the player prove by a signed message that a wallet is theirs. The title names the purpose. */
export async function provenWallet(title: string, address: string) {
  const message = proofText(title, ZEZO.me?.handle ?? handle() ?? '', address, cityNow());
  return { address, message, signature: await callWallet<string>('personal_sign', hexOf(message), address) };
}

/** Links a wallet, or refreshes its balance. Returns undefined if the server refuses. */
export async function v3Fn(
  body: { action: string },
  button?: HTMLButtonElement | null,
  line?: HTMLElement | null,
  success = '',
) {
  if (button) button.disabled = true;
  try {
    const perks = await callEdgeFunction<Perks>('zezo-wallet', body, await hdr());
    // The player may go on before the city is reloaded.
    if (ZEZO.me) ZEZO.me.wallet = perks.wallet;
    say(line, success, 'up');
    ADB.at = 0;
    ZEZO.at = 0;
    invalidateAnswers();
    await zezoLoad(true);
    return perks;
  } catch (error) {
    const code = (error as Error).message;
    say(line, refusals.get(code) ?? 'That did not work. Try again.', 'dn');
  } finally {
    if (button) button.disabled = false;
  }
}

/** Wallets expect the message as hex. */
function hexOf(message: string) {
  const bytes = new TextEncoder().encode(message);
  return `0x${Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')}`;
}
