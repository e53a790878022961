import { ask } from './ask.ts';
import { ls, lss } from './device.ts';
import type { Tokens } from './sign-in-record.ts';

/** The tokens that a link carries after its "#", with whatever stands beside them. */
export function tokensIn(hash: string): (Tokens & { type?: string }) | null {
  const { access_token, ...others } = Object.fromEntries(new URLSearchParams(hash.replace('#', '')));
  return access_token ? { access_token, ...others } : null;
}

/** Notes that the player has asked to sign in, and will come back by a link with tokens in it. */
export function expectSignIn(minutes: number) {
  lss('korl-signing-in', Date.now() + minutes * 60_000);
}

/**
 * Whether a sign-in by link is the player's own doing. Anyone can send a link with tokens in it, and whoever
 * followed it would build in a stranger's city. The phone hands on such links to its app, too.
 */
export function signInExpected() {
  const until = ls('korl-signing-in', 0);
  lss('korl-signing-in', null);
  return Date.now() < until;
}

/** Lets the player decide about a sign-in that nobody here has asked for. */
export function askAboutLink() {
  return ask({
    title: 'Sign in with this link?',
    text: 'It opens the account of whoever made the link. Go on only if you asked for it.',
    yes: 'Sign in',
    no: 'Not now',
  });
}
