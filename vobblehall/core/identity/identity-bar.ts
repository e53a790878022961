import { $, el } from '../../shared/elements.ts';
import { isImeKey } from '../../shared/ime-keys.ts';
import { withX } from '../../shared/x-logo.ts';
import { AUTH, guestName, handle, isX, onWho, signOut, storeName, typedName } from '../player.ts';
import { slot } from '../slot.ts';
import { avaEl } from './avatar.ts';
import { showProfile } from './profile.ts';
import { authErr, signIn } from './sign-in.ts';

/** Runs when a guest has entered a name and wants to play. */
export const guestNamed = slot(() => {});

/** Shows who plays, in the header and in the bar that opens from there. */
export function renderId() {
  const name = AUTH?.handle;
  $('idbar')?.replaceChildren(...(name ? playerBar(name) : guestBar()));
  $('navauth')?.replaceChildren(...(name ? ownPills(name) : guestPills()), ...accountOnX());
  const author = $('bsas');
  if (author) author.textContent = handle() ? `as ${handle()}` : 'sign in at the top right';
  if (wasOpen() || (authErr && !name)) $('idbar')?.showPopover();
}

function ownPills(name: string) {
  const profile = profileLink(name, name, 'btn ghost sm pill');
  profile.prepend(avaEl(name, AUTH?.avatar, 'ava navava'));
  return [profile, barButton('Account')];
}

function guestPills() {
  const pill = withX(el('button', 'btn ghost sm pill', 'Sign in'));
  pill.onclick = signIn;
  return [pill, barButton('Other ways to play')];
}

function barButton(name: string) {
  const button = el('button', 'btn ghost sm pill idmore');
  button.setAttribute('popovertarget', 'idbar');
  button.ariaLabel = button.title = name;
  return button;
}

function accountOnX() {
  if (!SETTINGS.xAccount) return [];
  const link = withX(el('a', 'btn ghost sm pill'));
  link.href = SETTINGS.xAccount;
  link.target = '_blank';
  link.rel = 'noopener';
  link.ariaLabel = 'KORLAN on X';
  return [link];
}

function playerBar(name: string) {
  const signedInAs = el('p', 'idwho', `Signed in as ${name}`);
  signedInAs.prepend(avaEl(name, AUTH?.avatar));
  signedInAs.append(isX() ? el('span', 'vchk', '✓') : el('span', 'emk', 'email'));
  const leave = el('button', 'btn ghost', 'Log out');
  leave.onclick = () => signOut();
  const row = el('div', 'crow');
  row.append(profileLink(name, 'My profile', 'btn ghost'), leave);
  return [signedInAs, row];
}

function profileLink(name: string, text: string, classes: string) {
  const link = el('a', classes, text);
  link.href = '#profile';
  link.onclick = (event) => {
    event.preventDefault();
    $('idbar')?.hidePopover();
    showProfile(name);
  };
  return link;
}

function guestBar() {
  const withLogo = withX(el('button', 'btn', 'Sign in with X'));
  withLogo.onclick = signIn;
  const asGuest = el('div', 'asguest');
  asGuest.append(nameField(), ...(SETTINGS.vobbleOff ? [] : [guestButton()]), el('small', null, 'or'));
  const parts: HTMLElement[] = [asGuest, withLogo];
  if (globalThis.korlAcct) {
    const byMail = el('button', 'btn ghost', 'or log in with email');
    byMail.onclick = () => {
      $('idbar')?.hidePopover();
      globalThis.korlAcct?.open('login');
    };
    parts.push(byMail);
  }
  const accounts =
    'Sign in with X for a verified name, a profile, Clans and the chat. Or make a free email account: your name works on every device.';
  const guests = SETTINGS.vobbleOff ? '' : ' Or play as a guest: your name is linked to this device.';
  parts.push(el('small', null, authErr || accounts + guests));
  return parts;
}

let settling: ReturnType<typeof setTimeout>;

function nameField() {
  const label = el('label', 'cfield', 'Your X name');
  const field = el('input');
  field.id = 'handle';
  field.maxLength = 16;
  field.placeholder = '@yourname';
  field.setAttribute('autocomplete', 'nickname');
  field.defaultValue = typedName();
  field.oninput = () => {
    const name = field.value.trim();
    storeName(name);
    // The name is stored by now, so closing the bar loses nothing.
    field.defaultValue = field.value;
    field.classList.toggle('bad', Boolean(name) && !guestName());
    clearTimeout(settling);
    settling = setTimeout(onWho, 700);
  };
  field.onkeydown = (event) => {
    if (event.key !== 'Enter' || isImeKey(event) || !guestName()) return;
    // Closing the bar focuses the button that opened it, which would handle the key, too.
    event.preventDefault();
    $('idbar')?.hidePopover();
    // Without the older games, guests could only look around.
    if (SETTINGS.vobbleOff) guestNamed();
  };
  label.append(field);
  return label;
}

function guestButton() {
  const button = el('button', 'btn ghost', 'Play as a guest');
  button.onclick = () => {
    if (guestName()) return $('idbar')?.hidePopover();
    $('handle')?.classList.add('bad');
    $('handle')?.focus();
  };
  return button;
}

/** The storage key that reopens the bar after a reload. */
const REOPEN_KEY = 'korl-bar-open';

/** Reloads the page, as its other scripts and open windows still show the previous player. */
function reloadPage() {
  try {
    if ($('idbar')?.matches(':popover-open')) sessionStorage.setItem(REOPEN_KEY, '1');
  } catch {
    // If the browser blocks its storage, the bar is closed after the reload.
  }
  location.reload();
}

function wasOpen() {
  try {
    const was = sessionStorage.getItem(REOPEN_KEY) !== null;
    sessionStorage.removeItem(REOPEN_KEY);
    return was;
  } catch {
    return false;
  }
}

export function install() {
  signOut.after('identity bar', (silent) => {
    if (silent) renderId();
    onWho();
    if (!silent) reloadPage();
  });
}
