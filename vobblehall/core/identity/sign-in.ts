import { dayOf } from '../../../records/day.ts';
import { HOUR } from '../../../records/time.ts';
import { forOwnServer, pageAddress, SB } from '../../shared/address.ts';
import { ask } from '../../shared/ask.ts';
import { ls, lss } from '../../shared/device.ts';
import { askAboutLink, expectSignIn, signInExpected, tokensIn } from '../../shared/sign-in-link.ts';
import { addressBeforeSignIn, rememberPlace } from '../../shared/sign-in-place.ts';
import { jwtClaims, lastAccount, type SignIn, signInFrom, type Tokens } from '../../shared/sign-in-record.ts';
import { rpc } from '../backend.ts';
import { errText, isRefused, Refusal, textOf } from '../errors.ts';
import { whenIdle } from '../idle.ts';
import {
  AUTH,
  device,
  guestName,
  hasSignedOutElsewhere,
  signOut,
  storeName,
  storeSignIn,
  verified,
} from '../player.ts';
import { token } from '../token.ts';

/** Whether the player has just returned from signing in, so that `afterLogin` has to ask for their name. */
export let justLoggedIn = false;

export let authErr = '';

export function goToX() {
  expectSignIn(15);
  rememberPlace();
  location.assign(`${SB}/auth/v1/authorize?provider=x&redirect_to=${encodeURIComponent(pageAddress())}`);
}

/** Signs in with X. Asks players who use an email account first, as this opens another one. */
export async function signIn() {
  const { handle, kind } = AUTH ?? lastAccount();
  const question = {
    title: 'Sign in with X?',
    text: `That opens another account, with a city of its own. ${handle} stays as it is, and you can log in there again.`,
    yes: 'Go to X',
  };
  if (kind !== 'email' || (await ask(question))) goToX();
}

/** Tokens from a link, although the player hasn't started to sign in. */
let unexpectedTokens: Tokens | undefined;

function readRedirect() {
  const { hash, search, pathname } = location;
  const tokens = tokensIn(hash);
  const answer = new URLSearchParams(`${search}&${hash.slice(1)}`);
  const before = addressBeforeSignIn();
  if (tokens) {
    const isExpected = signInExpected();
    const place = isExpected ? before : '';
    history.replaceState(null, '', pathname + (search ? search + place.replace(/^\?/, '&') : place));
    if (isExpected) storeSignIn(signInFrom(tokens));
    else unexpectedTokens = tokens;
  } else if (answer.has('error_description')) {
    const isCancelled = answer.get('error') === 'access_denied';
    authErr = isCancelled
      ? 'You cancelled signing in with X. Nothing has changed.'
      : failed(answer.get('error_description') || 'X gave no reason.');
    history.replaceState(null, '', pathname + before);
  }
}

function failed(reason: string) {
  return `Sign in did not work: ${reason}`;
}

/** Completes a sign-in with X by asking the backend for the player's name. */
export async function afterLogin() {
  const before = AUTH?.handle;
  if (unexpectedTokens) {
    justLoggedIn = await askAboutLink();
    if (!justLoggedIn) return;
    storeSignIn(signInFrom(unexpectedTokens));
  }
  if (!AUTH) return;
  const { avatar_url, picture } = jwtClaims(AUTH.at)?.user_metadata ?? {};
  try {
    const { handle, kind = 'x' } = await rpc(
      'korl_login',
      forOwnServer({ p_handle: guestName(), p_device: device() }),
    );
    if (!AUTH || !handle || hasSignedOutElsewhere()) throw new Refusal('not_signed_in', 'not_signed_in');
    storeSignIn({ ...AUTH, handle, kind, avatar: avatar_url || picture || null });
    storeName(handle);
    // The page has already loaded data of the previous player.
    if (before && before !== handle) location.reload();
  } catch (error) {
    const nameless = textOf(error).includes('not_signed_in');
    authErr = failed(nameless ? 'your X account name could not be read.' : errText(error));
    // Without an answer, such as while the server restarts, the next page load retries.
    if (isRefused(error)) signOut(true);
  }
}

/** The storage key of the player and the day that were last reported. */
const REPORTED_KEY = 'korl-device-heard';

/** Reports each day who plays on this device, as the server forgets it after two weeks. */
async function reportDevice() {
  const visit = `${AUTH?.handle} ${dayOf(new Date())}`;
  if (!verified() || ls(REPORTED_KEY, '') === visit) return;
  const args = forOwnServer({ p_handle: null, p_device: device() });
  if (!args.p_device) return;
  await rpc('korl_login', args);
  lss(REPORTED_KEY, visit);
}

/** Reloads the page when the player has signed in or out in another tab. */
function followDevice() {
  // A reload would abort the request for the player's name. That counts as refused, and signs out all tabs.
  const asksForName = AUTH && !AUTH.handle;
  if (!asksForName && ls<SignIn | null>('korl-auth', null)?.handle !== AUTH?.handle) location.reload();
}

export function install() {
  window.korlSignIn = signIn;
  window.korlToken = token;
  readRedirect();
  window.addEventListener('storage', ({ key }) => key === 'korl-auth' && followDevice());
  // The back button may restore a page from the browser's cache, which has missed all events since.
  window.addEventListener('pageshow', ({ persisted }) => persisted && followDevice());
  justLoggedIn = Boolean(unexpectedTokens || (AUTH && !AUTH.handle));
  whenIdle(reportDevice);
  // A page may stay open for weeks.
  setInterval(() => whenIdle(reportDevice), HOUR);
}
