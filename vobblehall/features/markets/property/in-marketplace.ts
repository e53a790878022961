import type { PlotListing } from '../../../../records/town.ts';
import { get } from '../../../core/backend.ts';
import { invalidateViews } from '../../../core/news/view-cache.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { cityReady } from '../../../map/sync/loading.ts';
import { showScreen } from '../../../panel/screens.ts';
import { itemOf } from '../../land/building-rules.ts';
import { earningsOf } from '../../land/earnings.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { showPlot } from '../../land/show-plot.ts';
import { addMarket } from '../marketplace/markets.ts';
import { plotBuyBtns } from './buying.ts';
import { placeOf } from './listed.ts';

export function install() {
  addMarket<PlotListing>({
    cat: 'prop',
    title: 'Property',
    tag: 'Property',
    place: 10,
    turn: 40,
    follows: 'empire_market_list',
    async read(force) {
      // In a large city, changes of the view are reported late. A forced read skips the cache.
      if (force) invalidateViews(['empire_market_list']);
      // The names and pictures of buildings are part of the city.
      const [offers, isKnown] = await Promise.all([
        get<PlotListing[]>('empire_market_list?select=*&order=created_at.desc'),
        cityReady(),
      ]);
      if (!isKnown) throw new Error('The city could not be read.');
      return offers.filter(({ kind }) => kind === 'sale');
    },
    toOffer: (offer) => ({
      id: `p${offer.id}`,
      name: nameOf(offer),
      sub: `Plot ${placeOf(offer)}`,
      by: offer.seller,
      korl: offer.korl ?? 0,
      coin: offer.price,
      avax: 0,
      picture: () => lotPicture(tileAt(offer.x, offer.y) ?? null),
      emo: '🏡',
      mine: offer.seller.toLowerCase() === myKey(),
    }),
    knows: (id) => /^p\d+$/.test(id),
    open: ({ raw }) => showPlot(raw),
    openText: '👀 Show on the map',
    buy: (row, { raw, by }, done) => plotBuyBtns(row, raw, raw.item ? nameOf(raw) : 'plot', by, done),
    manage: () => showScreen('market'),
    facts({ raw, korl, coin }) {
      const earnings = earningsOf(tileAt(raw.x, raw.y));
      return [
        ['Plot', placeOf(raw)],
        ...Object.entries(earnings ?? {}),
        ...(raw.shared ? [['Shareholders', `${raw.shared}% of the rent`] as [string, string]] : []),
        ['Pay with', [korl && '$KORL', coin && 'Zezo coins'].filter(Boolean).join(' or ')],
      ];
    },
    sell: { icon: '🔑', title: 'Property', line: 'Buildings and land', open: () => showScreen('realty') },
  });
}

function nameOf({ item }: PlotListing) {
  return item ? itemOf(item).name : 'Empty plot';
}
