/** Reads from local storage. Returns `otherwise` if the key is missing or the browser blocks storage. */
export function ls<T>(key: string, otherwise: T): T {
  try {
    const text = localStorage.getItem(key);
    return text === null ? otherwise : JSON.parse(text);
  } catch {
    return otherwise;
  }
}

/** Writes to local storage; null removes the key. Returns false if storage is full or blocked. */
export function lss(key: string, value: unknown) {
  try {
    if (value == null) localStorage.removeItem(key);
    else localStorage.setItem(key, JSON.stringify(value));
    return true;
  } catch {
    return false;
  }
}

/** A random id of 32 hex digits. */
export function rid() {
  const bytes = globalThis.crypto
    ? crypto.getRandomValues(new Uint8Array(16))
    : Uint8Array.from({ length: 16 }, () => Math.random() * 256);
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** The device's id, to which a guest's name is bound. */
export function device() {
  const id = ls<string | null>('korl-device', null) ?? rid();
  lss('korl-device', id);
  return id;
}
