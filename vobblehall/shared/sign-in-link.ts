import { ask } from './ask.ts';
import { ls, lss } from './device.ts';
import type { Tokens } from './sign-in-record.ts';

/** Parses the tokens in the fragment of a sign-in link, with all parameters beside them. */
export function tokensIn(hash: string): (Tokens & { type?: string }) | null {
  const { access_token, ...others } = Object.fromEntries(new URLSearchParams(hash.replace('#', '')));
  return access_token ? { access_token, ...others } : null;
}

/** Notes that the player is signing in, and will soon return by a link with tokens. */
export function expectSignIn(minutes: number) {
  lss('korl-signing-in', Date.now() + minutes * 60_000);
}

/** Whether the player has started this sign-in. A link with tokens from others would open a stranger's city. */
export function signInExpected() {
  const until = ls('korl-signing-in', 0);
  lss('korl-signing-in', null);
  return Date.now() < until;
}

/** Asks whether to accept a sign-in that wasn't started on this device. */
export function askAboutLink() {
  return ask({
    title: 'Sign in with this link?',
    text: 'It opens the account of whoever made the link. Go on only if you asked for it.',
    yes: 'Sign in',
    no: 'Not now',
  });
}
