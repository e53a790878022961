import { ls, lss, rid } from '../shared/device.ts';
import { nameIn } from '../shared/format.ts';
import { lastAccount, rememberAccount, type SignIn } from '../shared/sign-in-record.ts';
import { endSignIn } from './logging-out.ts';
import { slot } from './slot.ts';

/** The player's sign-in; null for guests. */
export let AUTH = ls<SignIn | null>('korl-auth', null);

/** Whether the device remembers it, which some browsers refuse. */
let isKept = Boolean(AUTH);

/** Takes a sign-in into use and remembers it on the device. */
export function keepSignIn(record: SignIn) {
  AUTH = record;
  isKept = lss('korl-auth', record);
}

/** The player's sign-in as the device has it, which another tab may have renewed. */
export function keptSignIn() {
  const kept = ls<SignIn | null>('korl-auth', null);
  return kept && kept.handle === (AUTH?.handle ?? kept.handle) ? kept : null;
}

/** Whether the player has logged out in another tab: this one hears of it later, and may keep nothing. */
export function hasLeft() {
  return isKept && !keptSignIn();
}

/** Makes the player a guest again. A silent sign-out, by the backend, neither tells it nor opens the page anew. */
export const signOut = slot((silent = false) => {
  const token = AUTH?.at;
  if (AUTH) rememberAccount(AUTH);
  // Somebody else may have logged in there.
  if (!hasLeft()) lss('korl-auth', null);
  AUTH = null;
  if (token && !silent) endSignIn(token);
});

/** Runs when someone else plays: a new guest name, a sign-out. Features reload here what belongs to the player. */
export const onWho = slot(() => {});

/**
 * Runs once, as soon as it is known who plays: whoever has just come back from X gets their name after all features have
 * started. These begin here what they do for the player by themselves.
 */
export const playerKnown = slot(() => {});

/** Keeps a name or an id for this page at least, when the browser blocks its store. */
const kept = new Map<string, string>();

export function keepName(name: string) {
  kept.set('korl-name', name);
  lss('korl-name', name);
}

/** The guest's name as typed, valid or not. */
export function typedName() {
  return String(ls('korl-name', kept.get('korl-name') ?? ''));
}

export function guestName() {
  return nameIn(typedName());
}

/** The name that the player plays under, with its at sign; null without one. */
export function handle() {
  return AUTH?.handle ?? guestName();
}

/** Signed in, with X or by e-mail. */
export function verified() {
  return Boolean(AUTH?.handle);
}

export function isX() {
  return verified() && AUTH?.kind !== 'email';
}

/** Signed in by e-mail: without clans and AVAX, which are for names that X vouches for. */
export function isByEmail() {
  return verified() && !isX();
}

/** Where the way in by e-mail begins: whoever has played here with such an account has one. */
export function emailScreen() {
  return lastAccount().kind === 'email' ? 'login' : 'signup';
}

function idUnder(key: string) {
  const known = ls(key, kept.get(key));
  if (known) return known;
  const id = rid();
  kept.set(key, id);
  lss(key, id);
  return id;
}

/** The id that a guest's name is bound to. Guests send it with their writes, signed-in players null. */
export function device() {
  return idUnder('korl-device');
}

/** The id under which this device votes and reports. */
export function voter() {
  return idUnder('korl-voter');
}
