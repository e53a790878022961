import type { PlotTile } from '../../../records/city.ts';
import type { Realty, RealtyPlot } from '../../../records/markets/property.ts';
import { korlSale } from '../../../records/wallet/payments.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { tileAt } from '../../map/plots/grid.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { coins } from '../../panel/coins.ts';
import { disableFor } from '../../panel/disabled-button.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../panel/screens.ts';
import { askNumber } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { realKorl } from '../../shared/real.ts';
import { showSignInPrompt } from '../land/join.ts';
import { lmGo } from '../land/landmarks/go-to-landmark.ts';
import { plotRow } from '../land/plot-row.ts';
import { clampToRange, fairRange } from '../money/fair-prices.ts';
import { linkHere } from '../wallet/linking.ts';
import { placeOf } from './property/listed.ts';
import { korlFor, pricesFor } from './property/prices.ts';
import { canOffer } from './property/sale-on-card.ts';
import { partnersShareText } from './property/selling.ts';

const OFFICE = cachedAnswer('realty', () => rpc('empire_realty_me'), { fresh: 0 });

export function screen(body: HTMLElement) {
  v3Head(body, '🔑 Korl Realty', `Sell your property for ${realKorl()}`);
  if (!verified()) return showSignInPrompt(body);
  const part = el('div', 'cbody cfront');
  body.append(part);
  OFFICE.show(part, (realty) => fill(part, realty), 'Opening the office…');
}

function fill(body: HTMLElement, { wallet, mine }: Realty) {
  v3Btn(body, '📍 Show Korl Realty on the map', () => lmGo('realtor'), 'ghost');
  const help = v3Box(body, 'How selling works');
  const points = el('ol', 'cpoints');
  for (const point of [
    'Pick a property and set your price in $KORL.',
    `A buyer pays from their wallet: the $KORL goes straight to yours (${korlSale.fee}% fee: ${korlSale.treasury}% treasury, ${korlSale.burned}% burned).`,
    'The building moves to the buyer with everything on it. You can take the listing down any time.',
  ])
    points.append(el('li', null, point));
  help.append(points);
  if (!wallet) offerLink(help);
  const box = v3Box(body, '🏘️ Your property');
  const count = `${pts(mine.length)} ${mine.length === 1 ? 'plot' : 'plots'}`;
  box.append(
    el('small', null, mine.length ? count : 'You own no property yet. Buy a plot on the map first.'),
  );
  for (const plot of mine) showProperty(box, plot, wallet);
  v3Btn(body, '🏡 Browse homes for sale', () => showScreen('market'), 'ghost');
}

function offerLink(box: HTMLElement) {
  const line = el('p');
  box.append(el('p', null, '⚠️ Link a wallet first, so the $KORL can be paid to you.'));
  v3Btn(box, '🔗 Link my wallet', async (button) => {
    await linkHere(button, line);
    refreshScreen('realty');
  });
  box.append(line);
}

function showProperty(box: HTMLElement, plot: RealtyPlot, wallet: string) {
  const { name, value, listing } = plot;
  const price = listing && (listing.korl ? `${pts(listing.korl)} $KORL` : coins(listing.price));
  const line = price ? `For sale: ${price}` : `Paid about ${coins(value)}`;
  const row = plotRow(box, plot, `${name} · ${placeOf(plot)}`, line);
  const done = () => refreshScreen('realty');
  const tile = tileAt(plot.x, plot.y);
  if (listing)
    v3Btn(
      row,
      'Take down',
      (button) => zezoAct('empire_unlist', { p_id: listing.id }, 'Listing removed', button).then(done),
      'ghost',
    );
  else if (tile && canOffer(tile))
    disableFor(
      v3Btn(row, 'Sell for $KORL', (button) => sell(plot, tile, button).then(done)),
      !wallet && 'no_wallet',
    );
}

async function sell(plot: RealtyPlot, tile: PlotTile, button: HTMLButtonElement) {
  const { x, y, name, value } = plot;
  const { korl: range } = await pricesFor(plot);
  const price = await askNumber({
    title: `Price for your ${name} in $KORL`,
    text: fairRange(range) + partnersShareText(tile),
    value: clampToRange(korlFor(value) ?? 100_000, range),
    ...range,
    yes: 'Sell',
  });
  if (!price) return;
  const success = `🔑 Listed for ${pts(price)} $KORL at Korl Realty`;
  await zezoAct('empire_list_sale2', { p_x: x, p_y: y, p_price: 0, p_korl: price }, success, button);
}
