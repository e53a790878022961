import { ls, lss } from './device.ts';

/** What in the page's address asks for the phone game. */
export const PHONE_GAME = /[?&](app=city|app=zezo|source=app)(?![a-z\d])/i;

/** A trader's page, whose name stands before the "#". */
const PROFILE = /[?&](u=\w{1,15})(?!\w).*#profile$/;

/** The place that the player has left to sign in, behind what had asked for the phone game. */
const LEFT = 'korl-signing-in-at';

/** A sign-in leads back to the page's bare address: whoever played the phone game would find the website. */
export function rememberPlace() {
  const { search, hash } = location;
  const kept = [PHONE_GAME, PROFILE].flatMap((part) => part.exec(search + hash)?.[1] ?? []);
  lss(LEFT, (kept.length ? `?${kept.join('&')}` : '') + hash);
}

/** Where somebody was who has just come back from signing in. Links in mails, which name their type, come from elsewhere. */
export function placeBefore() {
  const answer = location.search + location.hash;
  const isBack = /[?#&](access_token|error_description)=/.test(answer) && !/[#&]type=/.test(answer);
  return isBack ? ls(LEFT, '') : '';
}
