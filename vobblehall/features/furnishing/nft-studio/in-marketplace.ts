/*
 * Feeds the studio's works into the Marketplace as a market of their own. Both reading and
 * searching ask the gallery and keep only works with a floor price, and toOffer turns these into
 * the Marketplace's form. Buying happens in the studio: the buy button leads to the work's page,
 * where its editions are listed.
 */
import { GALLERY_LIMIT, type NftCard } from '../../../../records/furnishing/nft-studio.ts';
import { rpc } from '../../../core/backend.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { counted, pts } from '../../../shared/format.ts';
import { addMarket } from '../../markets/marketplace/markets.ts';
import { isDrawing } from './pictures.ts';
import { openNft, openTab } from './state.ts';

/** Lists editions from the city and from players in the Marketplace: each work once, with its lowest price. */
export function install() {
  let hasMore = false;
  addMarket<NftCard>({
    cat: 'nft',
    title: 'Art',
    tag: 'Art',
    place: 35,
    turn: 25,
    isByMaker: true,
    follows: 'nft_studio',
    async read() {
      const cards = await rpc('empire_nft_gallery', { p_sort: 'new' });
      const offered = cards.filter(({ floor }) => floor !== null);
      hasMore = offered.length >= GALLERY_LIMIT;
      return offered;
    },
    hasMore: () => hasMore,
    async find(query) {
      // The server can only search by words.
      if ('words' in query && !query.words) return [];
      // A search comes either with offer ids or with words. Ids such as "n12" are turned back into
      // the gallery's number 12.
      const filter = 'ids' in query ? { p_ids: query.ids.map(numberOf) } : { p_words: query.words };
      const cards = await rpc('empire_nft_gallery', { p_sort: 'new', ...filter });
      return cards.filter(({ floor }) => floor !== null);
    },
    // The "n" before the id must match what knows and numberOf expect. The fallback of 0 for the
    // price isn't reached through read or find, as both drop works without a floor. With several
    // editions, `from` marks the price as the lowest of them.
    toOffer: ({ id, name, creator, supply, thumb, floor, seller }) => ({
      id: `n${id}`,
      name,
      isNamed: true,
      sub: counted(supply, 'edition'),
      by: creator,
      korl: floor ?? 0,
      coin: 0,
      avax: 0,
      from: supply > 1,
      img: thumb,
      isPixelArt: isDrawing(thumb),
      emo: '🖼️',
      made: supply,
      mine: seller?.toLowerCase() === myKey(),
    }),
    knows: (id) => /^n\d+$/.test(id),
    open: ({ raw }) => openNft(raw.id),
    viewText: () => 'View',
    buy: (row, { raw }) => v3Btn(row, 'View the editions and buy', () => showInCity(() => openNft(raw.id))),
    manage: () => openTab('mine'),
    // The last sale is left out if there was none.
    facts: ({ raw }) => [
      ['Made by', raw.creator],
      ['Editions', raw.supply],
      ...(raw.last ? ([['Last sale', `${pts(raw.last)} $KORL`]] as [string, string][]) : []),
    ],
  });
}

/** Returns 12 for "n12". */
function numberOf(id: string) {
  return Number(id.slice(1));
}
