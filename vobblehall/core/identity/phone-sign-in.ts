import { pageAddress } from '../../shared/address.ts';
import { ls, lss } from '../../shared/device.ts';
import { el } from '../../shared/elements.ts';
import { goToX } from './sign-in.ts';

/**
 * The phone app can't sign in with X itself. It opens this page in the phone's browser with "#cityapp-login", and gets
 * the answer back under its own address. Throws after sending it there, so that nothing else of the game starts here.
 */
export function zezoAppLogin() {
  const { hash, search, pathname } = location;
  if (hash === '#cityapp-login') {
    lss('korl-cityapp-login', Date.now());
    if (!ls('korl-cityapp-login', 0)) return;
    history.replaceState(null, '', pathname);
    setTimeout(goToX);
    return;
  }
  const signedIn = hash.includes('access_token=');
  const answered = signedIn || `${search}${hash}`.includes('error_description=');
  if (!answered || Date.now() - ls('korl-cityapp-login', 0) > 15 * 60_000) return;
  lss('korl-cityapp-login', null);
  const answer = signedIn ? hash.slice(1) : `${search.slice(1)}&${hash.slice(1)}`;
  const app = `deduvevu://auth#${answer}`;
  showReturnLinks(signedIn ? 'Signed in' : 'Sign in failed', app, `${pageAddress()}?signin=1#${answer}`);
  location.replace(app);
  throw new Error('cityapp-login');
}

function showReturnLinks(title: string, app: string, website: string) {
  const card = el('main', 'cbox handover');
  const open = el('a', 'btn', 'Open KORL Zezo');
  open.href = app;
  const stay = el('a', null, 'Play on the website instead');
  stay.href = website;
  card.append(
    el('span', null, '🏙️'),
    el('h2', null, title),
    el('p', null, 'Going back to the KORL Zezo app…'),
    open,
    stay,
  );
  // The scripts that follow in the page belong to the old body, and don't run any more.
  document.body = el('body');
  document.body.append(card);
}
