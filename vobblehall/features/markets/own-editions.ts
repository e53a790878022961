import type { MeRecord } from '../../../records/city.ts';
import type { Edition } from '../../../records/wallet/limited-buildings.ts';
import type { ArgumentsFor, Name } from '../../core/procedures.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { refuse } from '../../map/sync/refusing.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { askNumber } from '../../shared/ask.ts';
import { el } from '../../shared/elements.ts';
import { selMine } from '../land/building-rules.ts';
import { buttonRow } from '../land/card.ts';
import { lotPicture } from '../land/lot-picture.ts';
import { fairPrices, fairRange } from '../money/fair-prices.ts';
import { marketChanged } from './market-rows.ts';

const DEFAULT_DAYS = 7;

export function showOwnEditions(
  body: HTMLElement,
  { editions = [], wallet }: MeRecord,
  nameOf: (edition: Edition) => string,
) {
  const box = v3Box(body, 'Your limited buildings', 'awning');
  for (const edition of editions) {
    const { x, y, rented, listings } = edition;
    const location = x === null ? 'In storage' : `Placed at ${x},${y}${rented ? ' · rented out' : ''}`;
    showEdition(box, edition.code, nameOf(edition), location);
    const buttons = buttonRow(box);
    if (x === null) v3Btn(buttons, 'Place', (button) => placeEdition(edition, button));
    for (const { id, kind } of listings)
      v3Btn(
        buttons,
        `Unlist ${kind}`,
        (button) => change('empire_ed_unlist', { p_listing: id }, 'Unlisted', button),
        'ghost',
      );
    if (!wallet) continue;
    const isListed = (kind: string) => listings.some((listing) => listing.kind === kind);
    if (!isListed('sale')) v3Btn(buttons, 'Sell', (button) => sell(edition, button), 'ghost');
    if (x !== null && !rented && !isListed('rent'))
      v3Btn(buttons, 'Rent out', (button) => rentOut(edition, button), 'ghost');
  }
  if (wallet) return;
  box.append(el('p', null, '🔗 Link your wallet (Holder perks) to sell or rent for $KORL.'));
  if (V3P.holder) v3Btn(box, 'Holder perks', () => showScreen('holder'), 'ghost');
}

export function showEdition(box: HTMLElement, code: string, name: string, line: string) {
  const header = el('header', 'cth');
  const picture = lotPicture({ x: 0, y: 0, handle: '', item: code });
  header.append(el('b', null, name), el('small', null, line), picture);
  box.append(header);
}

function placeEdition({ id }: Edition, button: HTMLButtonElement) {
  const plot = selMine();
  if (!plot || plot.item) return refuse('need_empty_plot');
  return change('empire_ed_place', { p_id: id, p_x: plot.x, p_y: plot.y }, '💎 Placed!', button);
}

async function sell({ id }: Edition, button: HTMLButtonElement) {
  const range = await fairPrices('edition', id);
  const price = await askNumber({
    title: 'Your sale price in $KORL:',
    text: fairRange(range),
    value: range.least,
    ...range,
    yes: 'Sell',
  });
  if (price === null) return;
  await change(
    'empire_ed_list',
    { p_id: id, p_kind: 'sale', p_price: price, p_days: null },
    '🏷️ Listed',
    button,
  );
}

async function rentOut({ id }: Edition, button: HTMLButtonElement) {
  // The most for all days together.
  const { most: inAll } = await fairPrices('rent', id);
  const title = 'Rent per day in $KORL (you choose):';
  const value = Math.min(5000, Math.max(1, Math.floor(inAll / DEFAULT_DAYS)));
  const price = await askNumber({ title, value, least: 1, most: inAll });
  if (price === null) return;
  const most = Math.min(30, Math.floor(inAll / price));
  const days = await askNumber({
    title: `For how many days (1-${most})?`,
    value: Math.min(DEFAULT_DAYS, most),
    least: 1,
    most,
    yes: 'Rent out',
  });
  if (days === null) return;
  await change(
    'empire_ed_list',
    { p_id: id, p_kind: 'rent', p_price: price, p_days: days },
    '🏷️ Up for rent',
    button,
  );
}

async function change<N extends Name>(
  action: N,
  args: ArgumentsFor<N>,
  success: string,
  button: HTMLButtonElement,
) {
  if (await zezoAct(action, args, success, button)) marketChanged();
}
