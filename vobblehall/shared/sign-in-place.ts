import { ls, lss } from './device.ts';

/** What in the page's address asks for the phone game. */
export const PHONE_GAME = /[?&](app=city|app=zezo|source=app)(?![a-z\d])/i;

/** The place that the player has left to sign in, behind what had asked for the phone game. */
const LEFT = 'korl-signing-in-at';

/** A sign-in leads back to the page's bare address: whoever played the phone game would find the website. */
export function rememberPlace() {
  const [, asked] = PHONE_GAME.exec(location.search) ?? [];
  lss(LEFT, (asked ? `?${asked}` : '') + location.hash);
}

/** Where somebody was who has just come back from signing in. Links in mails, which name their type, come from elsewhere. */
export function placeBefore() {
  const answer = location.search + location.hash;
  const isBack = /[?#&](access_token|error_description)=/.test(answer) && !/[#&]type=/.test(answer);
  return isBack ? ls(LEFT, '') : '';
}
