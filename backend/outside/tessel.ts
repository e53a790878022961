import type { HttpResponse, Routes } from '../http/http.ts';
import { backLink, smallPage } from '../http/small-page.ts';

const scripts = {
  config: 'KORL_PRIV = {}',
  keystore: 'KorlKeys = {}',
  xmss: 'KorlXmss = {}',
  stealth: 'KorlStealth = {}',
  pqstealth: 'KorlPQStealth = {}',
  tlwallet: `KorlTLW = {
    provider() {
      const wallet = testWallet.provider;
      return { ...wallet, isKorlanTessel: true, request: (asked) => wallet.request(asked) };
    },
  }`,
};

/** Browsers with a Tessel wallet have an entry in `localStorage`, which all pages of the site read. */
const page = smallPage(
  'KORLAN Tessel Wallet',
  `<div class="cbox">
    <h1>KORLAN Tessel Wallet</h1>
    <p>This city runs on play money, so the test wallet stands in for the real one.</p>
    <p id="state" role="status"></p>
    <button class="btn" id="change"></button>
    ${backLink}
  </div>
  <script>
    const inviter = new URLSearchParams(location.search).get('ref');
    if (inviter) localStorage['korl-ref'] ??= inviter;
    function show() {
      const lives = Boolean(localStorage.getItem('korl-tlw'));
      state.textContent = lives ? 'It lives in this browser.' : 'It isn’t in this browser yet.';
      change.textContent = lives ? 'Remove it' : 'Put it into this browser';
      change.onclick = () => {
        if (lives) localStorage.removeItem('korl-tlw');
        else localStorage.setItem('korl-tlw', '1');
        show();
      };
    }
    show();
  </script>`,
);

/** Stands in for the platform's own wallet, with play money. */
export const tessel: Routes = {
  'GET /privacy/wallet/': () => page,
  'GET /app/wallet/': () => page,
  ...Object.fromEntries(
    Object.entries(scripts).map(([name, body]): [string, () => HttpResponse] => [
      `GET /privacy/${name}.js`,
      () => ({ type: 'text/javascript', body: `${body};` }),
    ]),
  ),
};
