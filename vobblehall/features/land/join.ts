import { START_COINS } from '../../../records/empire.ts';
import { MINUTE } from '../../../records/time.ts';
import { guestNamed } from '../../core/identity/identity-bar.ts';
import { signIn } from '../../core/identity/sign-in.ts';
import { toast, type Way } from '../../core/message.ts';
import { emailScreen, hasLeft, playerKnown, signOut, verified } from '../../core/player.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { waysOn } from '../../map/sync/refusing.ts';
import { v3Btn } from '../../panel/kit.ts';
import { invitation } from '../../panel/own-empire.ts';
import { askChoice } from '../../shared/ask.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { ofPrizes } from '../../shared/real.ts';
import { NOT_BY_EMAIL } from '../../shared/sign-in-record.ts';

export const START = `Start with ${pts(START_COINS)} free coins`;

export const wayIn: Way = { text: 'Sign in', press: () => void join() };

const ENDED = 'Your sign-in has expired. Sign in again to play.';
/** When that was, on the device: its other windows are opened anew then, and tell it, too. */
const ENDED_AT = 'korl-sign-in-ended';

/** Whoever tries what guests can't do is let in right there. */
export function install() {
  guestNamed.fill('account', join);
  let way = wayIn;
  waysOn.sign_in = () => ({ way });
  // So the server calls it, where the page didn't know.
  waysOn.not_signed_in = waysOn.sign_in;
  Object.assign(CERR, { not_signed_in: CERR.sign_in });
  const tellEnd = () => {
    way = { text: 'Sign in', press: signInAgain };
    Object.assign(CERR, { sign_in: ENDED, not_signed_in: ENDED });
    toast(ENDED, false, way);
  };
  // A new password ends those of other devices. Without a word, the player's city would turn into an invitation.
  signOut.wrap('word of the end', (inner) => (silent) => {
    const isEnd = silent && verified() && !hasLeft();
    inner(silent);
    if (!isEnd) return;
    lss(ENDED_AT, Date.now());
    tellEnd();
  });
  playerKnown.after('word of the end', () => {
    if (verified()) lss(ENDED_AT, null);
    else if (Date.now() - ls(ENDED_AT, 0) < MINUTE) tellEnd();
  });
}

/** Leads back into the account that was in use here: X would open another one for whoever has theirs by e-mail. */
function signInAgain() {
  const accounts = emailScreen() === 'login' && globalThis.korlAcct;
  return accounts ? accounts.open('login') : signIn();
}

/** Guests who only give a name can't own land, so they aren't asked for one here. */
export async function join() {
  const accounts = globalThis.korlAcct;
  if (!accounts) return signIn();
  const way = await askChoice({ title: START, text: invitation() }, [
    { value: signIn, title: 'Sign in with X', text: ofPrizes('With AVAX prizes and clans', 'With clans') },
    {
      value: () => accounts.open(emailScreen()),
      title: 'Email account',
      text: `Free, on every device. ${NOT_BY_EMAIL}`,
    },
  ]);
  way?.();
}

/** Tells guests why a screen is empty, with the way in. */
export function askToJoin(body: HTMLElement, text = 'Sign in first.') {
  body.append(el('p', 'cnone', text));
  v3Btn(body, START, join);
}
