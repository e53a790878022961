import { ls } from '../shared/device.ts';
import { askAboutLink, signInExpected, tokensIn } from '../shared/sign-in-link.ts';
import { type SignIn, signInFrom } from '../shared/sign-in-record.ts';
import { show } from './accounts/dialog.ts';
import { finish, forgotten, logIn, setPassword, signUp } from './accounts/screens.ts';
import { reason } from './accounts/service.ts';

const screens = { login: logIn, signup: signUp, password: forgotten };

/** Accounts with an email address and a password. */
export const accounts = {
  open(screen: keyof typeof screens = 'login') {
    show(screens[screen]());
  },
  isEmail() {
    return ls<SignIn | null>('korl-auth', null)?.kind === 'email';
  },
};

const mailLinks = ['signup', 'recovery', 'magiclink', 'invite', 'email_change', 'email'];

/** Handles links from mails, before the game reads them as a sign-in with X. */
async function followMailLink() {
  const tokens = tokensIn(location.hash);
  if (!tokens || !mailLinks.includes(tokens.type ?? '')) return;
  history.replaceState(null, '', location.pathname + location.search);
  if (!signInExpected() && !(await askAboutLink())) return;
  const signedIn = signInFrom(tokens);
  if (tokens.type === 'recovery') return show(setPassword(signedIn));
  await finish(signedIn).catch((failure) => show(logIn(), reason(failure)));
}

globalThis.korlAcct = accounts;
followMailLink();
