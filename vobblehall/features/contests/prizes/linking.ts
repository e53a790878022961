import { signIn } from '../../../core/identity/sign-in.ts';
import { prizes } from '../../../core/page/page-calls.ts';
import { isX } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { hdr } from '../../../core/token.ts';
import { isCancelled, pzWallet } from '../../../core/wallet/provider.ts';
import { cityErr } from '../../../map/sync/action-errors.ts';
import { callEdgeFunction } from '../../../shared/edge.ts';
import { say } from '../../../shared/elements.ts';
import { provenWallet } from '../../wallet/linking.ts';

const refusals = [
  [
    'same_wallet',
    'That is the wallet that is linked now. In the wallet window, pick the other account (and only that one), then sign.',
  ],
  ['wallet_in_use', 'This wallet is already linked to another trader.'],
  ['x_only', 'Prizes are for traders signed in with X.'],
  ['not_signed_in', 'Your X session expired. Sign out and sign in with X again, then retry.'],
  ['expired', 'The signature took too long. Try again.'],
] as const;

/** Links a wallet for prizes to the player's X account. The player signs a message with it. */
export async function pzLink(button: HTMLButtonElement, line: HTMLElement, linked: string | null) {
  if (!isX()) return signIn();
  button.disabled = true;
  button.ariaBusy = 'true';
  try {
    say(line, 'Connect your wallet…');
    const address = await pzWallet(Boolean(linked));
    if (address === linked?.toLowerCase()) throw new Error('same_wallet');
    say(line, 'Sign the message in your wallet (free, no transaction)…');
    const proof = await provenWallet('KORLAN wallet link', address);
    await callEdgeFunction('wallet-link', proof, await hdr());
    say(line, 'Wallet linked! You can win AVAX prizes now.', 'up');
    sfx('cash');
    setTimeout(prizes, 1500);
  } catch (error) {
    say(line, whyNot(error), 'dn');
    button.disabled = false;
  } finally {
    button.ariaBusy = null;
  }
}

function whyNot(error: unknown) {
  const text = String((error as Error)?.message ?? error);
  const refusal = refusals.find(([code]) => text.includes(code));
  if (refusal) return refusal[1];
  if (isCancelled(error)) return 'You cancelled the signature.';
  return cityErr(error) ?? `Linking failed (${text.replace(/\W+/g, ' ').slice(0, 40)}). Try again.`;
}
