import { ls, lss } from '../../shared/device.ts';
import type { AppKey } from './wallet-apps.ts';

const ACCOUNT = 'korl-city-acct';
const MODE = 'korl-city-wmode';
const APP = 'korl-city-wapp';

type Listener = (value: unknown) => void;
const listeners = new Map<string, Set<Listener>>();

/** The connected wallet: `korl` is the platform's wallet app, and `wc` any other one, through the relay. */
export const connected = {
  account: ls<string | null>(ACCOUNT, null),
  mode: ls<'korl' | 'wc'>(MODE, 'korl'),
  app: ls<AppKey | null>(APP, null),
};

/** Stores the account, or removes it, and notifies listeners. */
export function setAcct(address: string | null) {
  connected.account = address;
  lss(ACCOUNT, address);
  emit('accountsChanged', address ? [address] : []);
}

export function setMode(mode: 'korl' | 'wc', app: AppKey | null = null) {
  Object.assign(connected, { mode, app });
  lss(MODE, mode);
  lss(APP, app);
}

export function forget() {
  setMode('korl');
  setAcct(null);
}

export function listen(event: string, listener: Listener) {
  listeners.set(event, (listeners.get(event) ?? new Set()).add(listener));
}

export function ignore(event: string, listener: Listener) {
  listeners.get(event)?.delete(listener);
}

/** Returns the listeners with their events, by default of all events. */
export function allListeners(event?: string) {
  const events = event ? [event] : [...listeners.keys()];
  return events.flatMap((name) =>
    [...(listeners.get(name) ?? [])].map((listener) => [name, listener] as const),
  );
}

function emit(event: string, value: unknown) {
  for (const listener of listeners.get(event) ?? []) listener(value);
}
