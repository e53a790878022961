import { korlSale } from '../../records/wallet/payments.ts';
import { TRADE_RATE } from '../../records/wallet/trading.ts';
import type { PublicSettings } from '../../settings.ts';
import { coinPrices } from '../city/coin-prices.ts';
import type { Reading } from '../define.ts';
import { type Routes, redirect } from '../http/http.ts';
import { backLink, escapeHtml, smallPage } from '../http/small-page.ts';
import type { Store } from '../store.ts';

const HOURS = 24;
const embedded = '<style>.korl-thm { display: none }</style>';

/** Redirects to the platform's own sites. */
function redirects(platform: string): Routes {
  const site = (name: string, star = '') => ({
    [`GET /${name}/${star}`]: ({ rest, address }: { rest: string; address: URL }) =>
      redirect(`${platform}/${name}/${star && rest}${address.search}`),
  });
  return { ...site('rampway'), ...site('trade', '*'), ...site('spinwell', '*') };
}

/** Stands in for the platform's sites: a working exchange, and facts about $KORL. Each page starts with `head`. */
export function platformSites(store: Store, settings: PublicSettings, head: string): Routes {
  if (settings.platform) return redirects(settings.platform.replace(/\/$/, ''));
  /** Inside the game, its window has a back button and a theme switch already. */
  const page = (title: string, address: URL, boxes: string) =>
    smallPage(title, head + boxes + (address.searchParams.has('embed') ? embedded : backLink));

  return {
    'GET /trade/': ({ address }) => page('KORLAN Bourseway', address, settings.korlSwap ? swapForm : closed),

    async 'GET /trade/terminal/'({ address }) {
      const isLocal = settings.chainNetwork === 'local';
      const chart = isLocal ? await store.reading(priceChart) : '';
      return page('KORLAN Bourseway', address, chart + (settings.korlSwap ? swapForm : closed));
    },

    async 'GET /rampway/'({ address }) {
      return page('KORL Rampway', address, settings.korlSwap ? await store.reading(topTraders) : closed);
    },

    async 'GET /spinwell/'({ address }) {
      const facts = await store.reading((call) => korlFacts(call, settings));
      return page('$KORL', address, facts);
    },
  };
}

const closed = `<div class="cbox">
  <h1>The exchange is closed</h1>
  <p>Only cities with play money have one.</p>
</div>`;

const swapForm = `<form class="cbox" id="swap">
  <h1>Swap</h1>
  <div class="cfield">
    <label for="amount">You pay</label>
    <input id="amount" inputmode="decimal" autocomplete="off" placeholder="0">
    <select id="coin" aria-label="Coin"><option value="buy">AVAX</option><option value="sell">$KORL</option></select>
  </div>
  <p id="quote" role="status"></p>
  <button class="btn">Swap</button>
  <p id="progress" role="status"></p>
  <small>🪙 ${TRADE_RATE} city coins per $1 traded, for the wallet that is linked to your city. The fee is 0.3%.</small>
</form>
<style>
  #swap .cfield { grid-template-columns: minmax(0, 1fr) auto }
  #swap label { grid-column: 1 / -1 }
  #quote { color: var(--soft); font-size: var(--small) }
</style>
<script type="module" src="/rampway/swap.module.js"></script>`;

async function priceChart(call: Reading) {
  const prices = await call.all<{ dollars: number }>`select price_at('KORL', at)::float as dollars
    from generate_series(${call.now}::timestamptz - interval '1 day', ${call.now}::timestamptz, interval '30 minutes') at`;
  const all = prices.map(({ dollars }) => dollars);
  const [least, most, last = 0, first = 0] = [Math.min(...all), Math.max(...all), all.at(-1), all[0]];
  const points = all.map(
    (price, index) =>
      `${((300 * index) / (all.length - 1)).toFixed(1)},${(80 - (70 * (price - least)) / (most - least || 1)).toFixed(1)}`,
  );
  const change = 100 * (last / first - 1);
  return `<div class="cbox">
    <h1>$KORL $${last.toPrecision(4)}</h1>
    <p class="${change < 0 ? 'dn' : 'up'}">${change < 0 ? '' : '+'}${change.toFixed(2)}% in ${HOURS} hours</p>
    <svg viewBox="0 0 300 90" role="img" aria-label="The price of the last ${HOURS} hours">
      <polyline points="${points.join(' ')}" fill="none" stroke="var(--gold-text)" stroke-width="2" stroke-linejoin="round"/>
    </svg>
    <div class="ckv"><span>Lowest</span><b>$${least.toPrecision(4)}</b></div>
    <div class="ckv"><span>Highest</span><b>$${most.toPrecision(4)}</b></div>
  </div>`;
}

async function topTraders(call: Reading) {
  const traders = await call.all<{ handle: string; dollars: number }>`
    select handle, sum(dollars)::float as dollars from trades join players on players.id = player
    where date_trunc('week', day) = date_trunc('week', (${call.now}::timestamptz at time zone 'Europe/Amsterdam')::date)
    group by handle order by dollars desc, handle limit 10`;
  const rows = traders.map(
    ({ handle, dollars }) =>
      `<div class="ckv"><span>${escapeHtml(handle)}</span><b>$${dollars.toFixed(2)}</b></div>`,
  );
  return `<div class="cbox">
    <h1>Top traders this week</h1>
    ${rows.join('') || '<p>Nobody has traded yet this week. Be the first.</p>'}
    <a class="btn" href="/trade/">Trade $KORL</a>
  </div>`;
}

async function korlFacts(call: Reading, settings: PublicSettings) {
  const { korl } = await coinPrices(call, settings).catch(() => ({ korl: 0 }));
  const all = await call.one<{ burned: number }>`select burned::float from page.empire_korl_burned`;
  return `<div class="cbox">
    <h1>💎 $KORL</h1>
    <p>The token behind Korl Zezo. Half of what players pay the city in $KORL is burned. When they sell to each other, ${korlSale.treasury}% goes to the treasury and ${korlSale.burned}% is burned.</p>
    ${korl ? `<div class="ckv"><span>Price</span><b>$${korl.toPrecision(4)}</b></div>` : ''}
    <div class="ckv"><span>Burned so far</span><b>${Math.round(all?.burned ?? 0).toLocaleString('en-US')} $KORL</b></div>
  </div>`;
}
