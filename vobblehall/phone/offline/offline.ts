import { isOwnFile } from './own-files.ts';

/** Lets the game open without a network: a worker of the browser keeps every file that passes it. */
export async function keepForOffline() {
  const { serviceWorker } = navigator;
  if (!serviceWorker) return;
  const controlled = new Promise((done) => serviceWorker.addEventListener('controllerchange', done));
  await serviceWorker.register('/vobblehall/offline.module.js');
  if (!serviceWorker.controller) await controlled;
  await fetch(location.href);
  new PerformanceObserver((list) => {
    for (const entry of list.getEntries()) askAgain(entry as PerformanceResourceTiming);
  }).observe({ type: 'resource', buffered: true });
}

const asked = new Set<string>();

/** What the first page loads before the worker is there has not passed it. */
function askAgain({ name, workerStart }: PerformanceResourceTiming) {
  if (workerStart || asked.has(name) || !isOwnFile(name)) return;
  asked.add(name);
  // Whatever can't be had now passes when it is needed.
  fetch(name).catch(() => {});
}
