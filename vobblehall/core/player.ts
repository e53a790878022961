import { ls, lss, rid } from '../shared/device.ts';
import { nameIn } from '../shared/format.ts';
import { lastAccount, rememberAccount, type SignIn } from '../shared/sign-in-record.ts';
import { endSignIn } from './logging-out.ts';
import { slot } from './slot.ts';

/** The player's sign-in; null for guests. */
export let AUTH = ls<SignIn | null>('korl-auth', null);

/** Whether the sign-in is stored on the device, which some browsers refuse. */
let isStored = Boolean(AUTH);

export function storeSignIn(record: SignIn) {
  AUTH = record;
  isStored = lss('korl-auth', record);
}

/** The stored sign-in of this player, which another tab may have renewed. */
export function storedSignIn() {
  const stored = ls<SignIn | null>('korl-auth', null);
  return stored && stored.handle === (AUTH?.handle ?? stored.handle) ? stored : null;
}

/** Whether the player has signed out in another tab, so that this one mustn't store anything. */
export function hasSignedOutElsewhere() {
  return isStored && !storedSignIn();
}

/** Makes the player a guest. `silent` is for sessions that the backend has ended, and doesn't reload the page. */
export const signOut = slot((silent = false) => {
  const token = AUTH?.at;
  if (AUTH) rememberAccount(AUTH);
  // In the other tab, someone else may have signed in.
  if (!hasSignedOutElsewhere()) lss('korl-auth', null);
  AUTH = null;
  if (token && !silent) endSignIn(token);
});

/** Runs when the player changes. Features reload the player's data here. */
export const onWho = slot(() => {});

/** Runs once the player is known. After a sign-in with X, that is later than the start of all features. */
export const playerKnown = slot(() => {});

/** Replaces the storage in browsers that block it. */
const memory = new Map<string, string>();

export function storeName(name: string) {
  memory.set('korl-name', name);
  lss('korl-name', name);
}

/** The guest's name as typed, valid or not. */
export function typedName() {
  return String(ls('korl-name', memory.get('korl-name') ?? ''));
}

export function guestName() {
  return nameIn(typedName());
}

/** The player's name with its @, or null. */
export function handle() {
  return AUTH?.handle ?? guestName();
}

/** Whether the player is signed in, with X or by email. */
export function verified() {
  return Boolean(AUTH?.handle);
}

export function isX() {
  return verified() && AUTH?.kind !== 'email';
}

/** Accounts by email can't join clans or win AVAX. */
export function isByEmail() {
  return verified() && !isX();
}

/** Players who had an email account on this device log in, others sign up. */
export function emailScreen() {
  return lastAccount().kind === 'email' ? 'login' : 'signup';
}

function storedId(key: string) {
  const stored = ls(key, memory.get(key));
  if (stored) return stored;
  const id = rid();
  memory.set(key, id);
  lss(key, id);
  return id;
}

/** The device's id, to which a guest's name is bound. Only guests send it with their writes. */
export function device() {
  return storedId('korl-device');
}

/** The device's id for votes and reports. */
export function voter() {
  return storedId('korl-voter');
}
