import { hash } from 'node:crypto';

/** A cache for keys that clients choose. Holds up to `maxEntries`, and evicts those that weren't used lately. */
export function lruCache<Value>(maxEntries: number) {
  let latest = new Map<string, Value>();
  let older = new Map<string, Value>();

  function insert(key: string, value: Value) {
    latest.set(key, value);
    if (latest.size <= maxEntries / 2) return;
    older = latest;
    latest = new Map();
  }

  // Hashed, so that long keys take no more memory than short ones.
  const keyOf = (name: string) => hash('sha256', name, 'base64url');

  return {
    get(name: string) {
      const key = keyOf(name);
      const value = latest.get(key) ?? older.get(key);
      if (value !== undefined && !latest.has(key)) insert(key, value);
      return value;
    },
    set(name: string, value: Value) {
      insert(keyOf(name), value);
    },
    delete(name: string) {
      const key = keyOf(name);
      latest.delete(key);
      older.delete(key);
    },
    clear() {
      latest.clear();
      older.clear();
    },
  };
}
