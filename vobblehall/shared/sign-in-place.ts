import { ls, lss } from './device.ts';

/** The parameter that opens the phone game. */
export const PHONE_GAME = /[?&](app=city|app=zezo|source=app)(?![a-z\d])/i;

/** The address of a trader's profile, which has the name before the "#". */
const PROFILE = /[?&](u=\w{1,15})(?!\w).*#profile$/;

/** The storage key of the address that the player has left to sign in. */
const STORAGE_KEY = 'korl-signing-in-at';

/** Stores where the player is, as a sign-in returns to the plain address, without the phone game. */
export function rememberPlace() {
  const { search, hash } = location;
  const parameters = [PHONE_GAME, PROFILE].flatMap((part) => part.exec(search + hash)?.[1] ?? []);
  lss(STORAGE_KEY, (parameters.length ? `?${parameters.join('&')}` : '') + hash);
}

/** Where the player was before signing in, if they are just returning. Links in mails have a `type`. */
export function addressBeforeSignIn() {
  const answer = location.search + location.hash;
  const isBack = /[?#&](access_token|error_description)=/.test(answer) && !/[#&]type=/.test(answer);
  return isBack ? ls(STORAGE_KEY, '') : '';
}
