import { hash } from 'node:crypto';

/**
 * Remembers something for each visitor, address or whatever else outsiders name. Of more than `most` those go first that
 * nobody has asked for lately, and a long name takes no more room than a short one.
 */
export function lruCache<Value>(most: number) {
  let latest = new Map<string, Value>();
  let before = new Map<string, Value>();

  function keep(key: string, value: Value) {
    latest.set(key, value);
    if (latest.size <= most / 2) return;
    before = latest;
    latest = new Map();
  }

  // Part of a text keeps the whole of it in memory, such as an address that came with a long letter.
  const keyOf = (name: string) => hash('sha256', name, 'base64url');

  return {
    get(name: string) {
      const key = keyOf(name);
      const value = latest.get(key) ?? before.get(key);
      if (value !== undefined && !latest.has(key)) keep(key, value);
      return value;
    },
    set(name: string, value: Value) {
      keep(keyOf(name), value);
    },
    delete(name: string) {
      const key = keyOf(name);
      latest.delete(key);
      before.delete(key);
    },
    clear() {
      latest.clear();
      before.clear();
    },
  };
}
