import { dayOf } from '../../../records/day.ts';
import { HOUR } from '../../../records/time.ts';
import { forOwnServer, pageAddress, SB } from '../../shared/address.ts';
import { ask } from '../../shared/ask.ts';
import { ls, lss } from '../../shared/device.ts';
import { askAboutLink, expectSignIn, signInExpected, tokensIn } from '../../shared/sign-in-link.ts';
import { placeBefore, rememberPlace } from '../../shared/sign-in-place.ts';
import { jwtClaims, lastAccount, type SignIn, signInFrom, type Tokens } from '../../shared/sign-in-record.ts';
import { rpc } from '../backend.ts';
import { errText, isRefused, Refusal, textOf } from '../errors.ts';
import { whenIdle } from '../idle.ts';
import { AUTH, device, guestName, hasLeft, keepName, keepSignIn, signOut, verified } from '../player.ts';
import { token } from '../token.ts';

/** Whether this page load brought a sign-in that still needs its name: `afterLogin` asks for it. */
export let justLoggedIn = false;

/** What the player reads about a sign-in that has just failed. */
export let authErr = '';

/** Leaves the page to sign in with X, and comes back to the same place. */
export function goToX() {
  expectSignIn(15);
  rememberPlace();
  location.assign(`${SB}/auth/v1/authorize?provider=x&redirect_to=${encodeURIComponent(pageAddress())}`);
}

/**
 * Signs in with X. That opens another account for whoever has one by e-mail: they are asked first, also once they have
 * logged out, or their sign-in has ended.
 */
export async function signIn() {
  const { handle, kind } = AUTH ?? lastAccount();
  const question = {
    title: 'Sign in with X?',
    text: `That opens another account, with a city of its own. ${handle} stays as it is, and you can log in there again.`,
    yes: 'Go to X',
  };
  if (kind !== 'email' || (await ask(question))) goToX();
}

/** Tokens that a link has brought although nobody here asked to sign in. */
let unasked: Tokens | undefined;

/** Takes over what the return from X left in the address. */
function readRedirect() {
  const { hash, search, pathname } = location;
  const tokens = tokensIn(hash);
  const answer = new URLSearchParams(`${search}&${hash.slice(1)}`);
  const before = placeBefore();
  if (tokens) {
    const isExpected = signInExpected();
    const place = isExpected ? before : '';
    history.replaceState(null, '', pathname + (search ? search + place.replace(/^\?/, '&') : place));
    if (isExpected) keepSignIn(signInFrom(tokens));
    else unasked = tokens;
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

/** Finishes a sign-in with X: asks the backend for the player's name. */
export async function afterLogin() {
  const before = AUTH?.handle;
  if (unasked) {
    justLoggedIn = await askAboutLink();
    if (!justLoggedIn) return;
    keepSignIn(signInFrom(unasked));
  }
  if (!AUTH) return;
  const { avatar_url, picture } = jwtClaims(AUTH.at)?.user_metadata ?? {};
  try {
    const { handle, kind = 'x' } = await rpc(
      'korl_login',
      forOwnServer({ p_handle: guestName(), p_device: device() }),
    );
    if (!AUTH || !handle || hasLeft()) throw new Refusal('not_signed_in', 'not_signed_in');
    keepSignIn({ ...AUTH, handle, kind, avatar: avatar_url || picture || null });
    keepName(handle);
    // Meanwhile the page has read what belongs to who played before.
    if (before && before !== handle) location.reload();
  } catch (error) {
    const nameless = textOf(error).includes('not_signed_in');
    authErr = failed(nameless ? 'your X account name could not be read.' : errText(error));
    // Without an answer, as while the server restarts, the next page load asks again.
    if (isRefused(error)) signOut(true);
  }
}

/** Under which name and on which day the city last heard of this device. */
const HEARD = 'korl-device-heard';

/** Tells the city each day who plays on this device: it forgets that after two weeks, and what goes by it would stop. */
async function tellDevice() {
  const visit = `${AUTH?.handle} ${dayOf(new Date())}`;
  if (!verified() || ls(HEARD, '') === visit) return;
  const given = forOwnServer({ p_handle: null, p_device: device() });
  if (!given.p_device) return;
  await rpc('korl_login', given);
  lss(HEARD, visit);
}

/** Whoever signs in or out does so in every tab: this one would go on for a player who has left. */
function followDevice() {
  // Broken off, the question for the player's name would count as refused, and sign out every tab.
  const asksForName = AUTH && !AUTH.handle;
  if (!asksForName && ls<SignIn | null>('korl-auth', null)?.handle !== AUTH?.handle) location.reload();
}

export function install() {
  window.korlSignIn = signIn;
  window.korlToken = token;
  readRedirect();
  window.addEventListener('storage', ({ key }) => key === 'korl-auth' && followDevice());
  // The back button may bring a page as it was left, which has heard of nothing since.
  window.addEventListener('pageshow', ({ persisted }) => persisted && followDevice());
  justLoggedIn = Boolean(unasked || (AUTH && !AUTH.handle));
  whenIdle(tellDevice);
  // A page may stay open for weeks.
  setInterval(() => whenIdle(tellDevice), HOUR);
}
