import { START_COINS } from '../../../records/empire.ts';
import { MINUTE } from '../../../records/time.ts';
import { guestNamed } from '../../core/identity/identity-bar.ts';
import { signIn } from '../../core/identity/sign-in.ts';
import { type MessageAction, toast } from '../../core/message.ts';
import { emailScreen, hasSignedOutElsewhere, playerKnown, signOut, verified } from '../../core/player.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { solutions } from '../../map/sync/refusing.ts';
import { v3Btn } from '../../panel/kit.ts';
import { invitation } from '../../panel/own-empire.ts';
import { askChoice } from '../../shared/ask.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { ofPrizes } from '../../shared/real.ts';
import { NOT_BY_EMAIL } from '../../shared/sign-in-record.ts';

export const START = `Start with ${pts(START_COINS)} free coins`;

export const signInAction: MessageAction = { text: 'Sign in', press: () => void join() };

const SESSION_EXPIRED = 'Your sign-in has expired. Sign in again to play.';
/** The storage key for when the session ended. The device's other windows reload then, and show the message, too. */
const EXPIRED_KEY = 'korl-sign-in-ended';

/** Lets guests sign in wherever they try something that requires it. */
export function install() {
  guestNamed.fill('account', join);
  let signInButton = signInAction;
  solutions.sign_in = () => ({ action: signInButton });
  // The server's code for the same error.
  solutions.not_signed_in = solutions.sign_in;
  Object.assign(CERR, { not_signed_in: CERR.sign_in });
  const showSessionEnd = () => {
    signInButton = { text: 'Sign in', press: signInAgain };
    Object.assign(CERR, { sign_in: SESSION_EXPIRED, not_signed_in: SESSION_EXPIRED });
    toast(SESSION_EXPIRED, false, signInButton);
  };
  // A new password ends the sessions of other devices. Without a message, the player's city would just disappear.
  signOut.wrap('session expired', (inner) => (silent) => {
    const isEnd = silent && verified() && !hasSignedOutElsewhere();
    inner(silent);
    if (!isEnd) return;
    lss(EXPIRED_KEY, Date.now());
    showSessionEnd();
  });
  playerKnown.after('session expired', () => {
    if (verified()) lss(EXPIRED_KEY, null);
    else if (Date.now() - ls(EXPIRED_KEY, 0) < MINUTE) showSessionEnd();
  });
}

/** Opens the kind of account that was used here, as signing in with X could create a new one. */
function signInAgain() {
  const accounts = emailScreen() === 'login' && globalThis.korlAcct;
  return accounts ? accounts.open('login') : signIn();
}

/** Doesn't offer to play with only a name, as such guests can't own land. */
export async function join() {
  const accounts = globalThis.korlAcct;
  if (!accounts) return signIn();
  const start = await askChoice({ title: START, text: invitation() }, [
    { value: signIn, title: 'Sign in with X', text: ofPrizes('With AVAX prizes and clans', 'With clans') },
    {
      value: () => accounts.open(emailScreen()),
      title: 'Email account',
      text: `Free, on every device. ${NOT_BY_EMAIL}`,
    },
  ]);
  start?.();
}

/** Explains to guests why a screen is empty, and lets them sign in. */
export function showSignInPrompt(body: HTMLElement, text = 'Sign in first.') {
  body.append(el('p', 'cnone', text));
  v3Btn(body, START, join);
}
