import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import type { ArgumentsFor } from '../../../core/procedures.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { makerButtons } from '../../markets/marketplace/invitation.ts';
import { addMarket } from '../../markets/marketplace/markets.ts';
import { pixelArtist } from '../makers/pixels/maker.ts';
import { buy, cancelOffer, limitOn, offer, offerText } from '../market/buying.ts';
import { withPicture } from '../state.ts';
import { crCatName, makerOf } from './names.ts';
import { startWork } from './opening.ts';
import { isPixelArt, stillOf } from './picture.ts';
import { showShared } from './shared.ts';
import { bcOpen } from './window.ts';

export function install() {
  makerButtons.after('creations', (row) => {
    // Opens them in the city, as they lead on to homes, plots and other screens.
    v3Btn(row, '✨ AI pixel artist', () => showInCity(() => startWork(pixelArtist)));
    v3Btn(row, '🏗️ Builder Centre', () => showInCity(() => bcOpen('make')), 'ghost');
  });
  addMarket<CreationRecord>({
    cat: 'make',
    title: 'Creations',
    tag: 'Creation',
    place: 30,
    turn: 20,
    read: latestAndOwn,
    async find(query) {
      if ('ids' in query) return (await forSale({ p_ids: query.ids.map((id) => Number(id.slice(1))) })).works;
      const { words, least, most, order } = query;
      const bounds = { p_least: Math.floor(least), p_most: Math.ceil(most) };
      return (await forSale({ p_words: words, p_order: order, ...bounds })).works;
    },
    hasMore: () => hasMore,
    toOffer: (work) => ({
      id: `c${work.id}`,
      name: work.name,
      isNamed: true,
      sub: crCatName(work),
      by: work.owned ? '' : playerOf(work.owner ?? work.creator),
      korl: work.price ?? 0,
      coin: 0,
      avax: 0,
      // Animated works show a single frame.
      ...(makerOf(work)?.strip ? { picture: () => loadStill(work) } : { img: work.thumb }),
      isPixelArt: isPixelArt(work),
      emo: work.kind === 'house' ? '🏡' : '🎨',
      mine: Boolean(work.owned),
      ...(work.my_offer && { ownOffer: work.my_offer }),
    }),
    knows: (id) => /^c\d+$/.test(id),
    open: ({ raw }) => showShared(raw.id),
    openText: '🏗️ See it in the Builder Centre',
    viewText: () => 'View & buy',
    buy(row, { raw }, done) {
      const limit = limitOn(raw);
      v3Btn(row, '🛒 Buy now', async (button) => done(Boolean(await buy(raw, button)))).disabled =
        Boolean(limit);
      if (limit) row.before(el('p', 'cnote', limit));
      const thenRead = async (change: Promise<unknown>) => {
        await change;
        done(false);
      };
      v3Btn(row, offerText(raw), (button) => thenRead(offer(raw, button)), 'ghost');
      if (raw.my_offer) v3Btn(row, 'Cancel offer', (button) => thenRead(cancelOffer(raw, button)), 'ghost');
    },
    tryOut(row, { raw }) {
      for (const { text, title = '', meant, press } of makerOf(raw)?.signs ?? []) {
        const sign = v3Btn(row, text, (button) => press(raw, button), 'ghost');
        sign.ariaLabel = title;
        if (meant) sign.dataset.meantMark = meant;
      }
    },
    manage: () => bcOpen('mine'),
    facts: ({ raw }) => [
      ['Type', crCatName(raw)],
      ['Made by', playerOf(raw.creator)],
      ['Token', `#${raw.token}`],
      ...(raw.best_offer ? ([['Best offer', `${pts(raw.best_offer)} $KORL`]] as [string, string][]) : []),
      ['Onchain', `ERC-721 on ${chainName()}`],
    ],
    sell: {
      icon: '🎨',
      title: 'Creation',
      line: 'NFTs, houses and art',
      open: () => bcOpen('mine'),
    },
  });
}

let hasMore = false;

/** Always includes the player's own works, even if many newer ones exist. */
async function latestAndOwn() {
  const [latest, own] = await Promise.all([forSale({}), verified() ? forSale({ p_own: true }) : undefined]);
  hasMore = latest.more;
  const latestIds = new Set(latest.works.map(({ id }) => id));
  return [...latest.works, ...(own?.works ?? []).filter(({ id }) => !latestIds.has(id))];
}

async function forSale(filters: ArgumentsFor<'empire_cr_market'>) {
  const { items, more } = await rpc('empire_cr_market', { ...filters, p_for_sale: true });
  return { works: items.map(withPicture), more };
}

/** The city and wallets without a player have no profile. Their names contain a space or an ellipsis. */
function playerOf(name: string) {
  return /^@|[\s…]/.test(name) ? name : `@${name}`;
}

function loadStill(work: CreationRecord) {
  const still = el('canvas');
  stillOf(work, still).catch(() => {});
  return still;
}
