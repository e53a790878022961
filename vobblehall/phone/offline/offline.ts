import { isOwnFile } from './own-files.ts';

/** Lets the game open offline, by a service worker that stores every file that passes through it. */
export async function enableOffline() {
  const { serviceWorker } = navigator;
  if (!serviceWorker) return;
  const controlled = new Promise((done) => serviceWorker.addEventListener('controllerchange', done));
  await serviceWorker.register('/vobblehall/offline.module.js');
  if (!serviceWorker.controller) await controlled;
  await fetch(location.href);
  new PerformanceObserver((list) => {
    for (const entry of list.getEntries()) cacheEarlier(entry as PerformanceResourceTiming);
  }).observe({ type: 'resource', buffered: true });
}

const requested = new Set<string>();

/** Files that the first page loads before the service worker is active aren't stored yet. */
function cacheEarlier({ name, workerStart }: PerformanceResourceTiming) {
  if (workerStart || requested.has(name) || !isOwnFile(name)) return;
  requested.add(name);
  // If this fails, the file is stored when it is needed.
  fetch(name).catch(() => {});
}
