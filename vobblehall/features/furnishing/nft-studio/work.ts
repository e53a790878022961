import {
  type NftArt,
  type NftEdition,
  type NftSale,
  studioRules,
} from '../../../../records/furnishing/nft-studio.ts';
import { verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { inKorl } from '../../../panel/korl-price.ts';
import { kv } from '../../../panel/label-row.ts';
import { longList } from '../../../panel/long-list.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { priceIn } from '../../markets/bids/bidding.ts';
import { korlPay } from '../../wallet/payments/korl-pay.ts';
import { showEdition } from './edition.ts';
import { asWritten, nftDraw } from './pictures.ts';
import { studioAct, workOf } from './state.ts';
import { USES } from './uses.ts';

export function nftView(box: HTMLElement, id: number) {
  workOf(id).show(box, ({ art }) => {
    if (art) showWork(box, id, art);
    else box.append(el('p', 'cnone', 'This NFT is not available.'));
  });
}

function showWork(body: HTMLElement, id: number, art: NftArt) {
  const { name, creator, supply, hidden, about, minted, kind, use, items, sales } = art;
  const head = el('figure', 'nftwork');
  const canvas = el('canvas', kind === 'pixel' ? 'sharp' : null);
  canvas.width = canvas.height = 320;
  nftDraw(canvas, art);
  const editions = `${supply} edition${supply > 1 ? 's' : ''}`;
  const line = `by ${creator} · ${editions}${hidden ? ' · hidden after reports' : ''}`;
  head.append(canvas, asWritten('h3', name), el('small', null, line));
  // Most works hang on walls. Buyers have to know about the others.
  if (use !== 'art') head.append(el('small', null, USES[use].title));
  if (about) head.append(asWritten('p', about));
  body.append(head);
  if (!minted) {
    body.append(el('p', 'cnone', 'Draft. Mint it in My NFTs.'));
    return;
  }
  const box = v3Box(body, 'Editions');
  showCitys(box, id, art);
  longList(box, `editions ${id}`, sortEditions(items), 6, (edition) => showEdition(box, art, edition));
  if (sales.length) showSales(body, sales);
  if (verified() && !isMine(creator)) v3Btn(body, '🚩 Report', (button) => report(id, button), 'ghost');
}

function isMine(handle: string) {
  return handle.toLowerCase() === myKey();
}

/** Sorts editions for sale first, by price, then the player's own. */
function sortEditions(editions: NftEdition[]) {
  const rank = ({ listing, owner, bids }: NftEdition) => {
    if (listing) return listing.price;
    if (isMine(owner)) return 1e12;
    return bids.length ? 1e13 : 1e14;
  };
  return editions.toSorted((one, other) => rank(one) - rank(other) || one.serial - other.serial);
}

/** Shows the editions that the city still sells of an AI player's work. */
function showCitys(box: HTMLElement, id: number, { name, city, supply, use }: NftArt) {
  if (!city) return;
  const row = el('div', 'nftrow');
  row.append(el('span', null, `${city.left} of ${supply} left`), el('b', null, inKorl(city.price)));
  const { bought } = USES[use];
  v3Btn(row, 'Buy', (button) => korlPay('nftbuy', { code: String(id) }, button, bought, `Buy "${name}"`));
  box.append(row);
}

function showSales(body: HTMLElement, sales: NftSale[]) {
  const box = v3Box(body, 'History');
  for (const { kind, seller, buyer, price, currency } of sales) {
    const sale = kind === 'mint' ? `🔥 Minted by ${buyer}` : `💱 ${seller} → ${buyer}`;
    kv(box, sale, priceIn(currency, price));
  }
}

async function report(id: number, button: HTMLButtonElement) {
  const isSure = await ask({
    title: 'Report this NFT as inappropriate or stolen?',
    text: `${studioRules.reports} reports hide it until a moderator looks.`,
    yes: 'Report',
  });
  if (!isSure) return;
  await studioAct('empire_nft_report', { p_art: id }, '🚩 Reported. Thanks.', button);
}
