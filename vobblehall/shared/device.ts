/** What the device remembers under a key. A browser that blocks its store remembers nothing. */
export function ls<T>(key: string, otherwise: T): T {
  try {
    const text = localStorage.getItem(key);
    return text === null ? otherwise : JSON.parse(text);
  } catch {
    return otherwise;
  }
}

/** Remembers a value on the device, and tells whether there was room for it; null forgets it. */
export function lss(key: string, value: unknown) {
  try {
    if (value == null) localStorage.removeItem(key);
    else localStorage.setItem(key, JSON.stringify(value));
    return true;
  } catch {
    return false;
  }
}

/** A fresh random id of 32 hex digits. */
export function rid() {
  const bytes = globalThis.crypto
    ? crypto.getRandomValues(new Uint8Array(16))
    : Uint8Array.from({ length: 16 }, () => Math.random() * 256);
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** The id that a guest's name is bound to; the game knows it under the same key. */
export function device() {
  const known = ls<string | null>('korl-device', null) ?? rid();
  lss('korl-device', known);
  return known;
}
