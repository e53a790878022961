/** Reloads open pages after a change, during development. */
import type { Routes } from '../http/http.ts';

const script = `(async () => {
  let known;
  for (;;) {
    const address = '/changes?known=' + known;
    const now = await fetch(address).then((answer) => answer.text()).catch(() => '');
    if (known && now && now !== known) return location.reload();
    known ??= now || undefined;
    if (!now) await new Promise((later) => setTimeout(later, 200));
  }
})();`;

export const reloading = '<script src="/changes.js"></script>';

export function liveReloadRoutes(): Routes {
  let version = String(Date.now());
  let notify = () => {};
  let change = new Promise<void>((changed) => {
    notify = changed;
  });
  process.on('message', () => {
    version = String(Date.now());
    notify();
    change = new Promise((changed) => {
      notify = changed;
    });
  });
  return {
    'GET /changes.js': () => ({ type: 'text/javascript', body: script }),
    'GET /changes': ({ address }) => ({
      // Responds at once and waits in the stream, since slow responses are logged.
      async live(page) {
        if (address.searchParams.get('known') === version) await change;
        page.end(version);
      },
    }),
  };
}
