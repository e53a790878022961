import { el } from '../../vobblehall/shared/elements.ts';

const style = '.axtabs, .axbuy { display: none !important } body { padding-bottom: 12px !important }';

/** Adjusts pages that are shown inside an app, which has navigation bars of its own. */
export function appClasses() {
  const { classList } = document.documentElement;
  if (openedByWalletApp() && location.pathname.startsWith('/privacy/wallet/')) classList.add('appmode');
  if (!globalThis.__korlanApp) return;
  classList.add('ax-inapp');
  document.head.append(el('style', null, style));
}

function openedByWalletApp() {
  const isNow = new URLSearchParams(location.search).get('app') === 'android';
  try {
    if (isNow) localStorage.setItem('korl-app', 'android');
    return localStorage.getItem('korl-app') === 'android';
  } catch {
    return isNow;
  }
}
