import { percent } from '../../../../records/text.ts';
import {
  type DeedKind,
  PALACE,
  PALACE_BONUS,
  PALACES,
  type Palaces,
} from '../../../../records/wallet/deeds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { pts, shortAddress } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { addMarket, type Market } from '../marketplace/markets.ts';
import { mkAvax } from '../marketplace/prices.ts';
import { dSend } from './deed-deals.ts';
import { askAvax, DEED, type DeedLot, dLoad, dMine, dOwner, korlOf, worldName } from './deed-state.ts';
import { dGo, dShow } from './lots.ts';
import { mayBuy } from './nft-market.ts';
import { buyListed } from './palace-deals.ts';
import { NAME, PALACE_STATE, readPalaces, wei } from './palace-state.ts';

const onchain = (): [string, string] => ['Onchain', `ERC-721 on ${chainName()}`];
const CITY = { cat: 'zezo', title: 'New from the city', tag: 'From the city', turn: 60 };

/** A palace of the first sale, or one that its owner sells. */
type Palace =
  { left: number; avax: bigint; korl: bigint } | { token: Palaces['tokens'][number]; korl: bigint };

export function install() {
  addMarket(deeds);
  addMarket(palaces);
  addMarket(newDeeds);
}

const deeds: Market<DeedLot> = {
  cat: 'deed',
  title: 'Land deeds',
  tag: 'Land deed',
  place: 20,
  turn: 30,
  follows: 'deeds',
  async read(force) {
    await readDeeds(force);
    return [...DEED.by.values()].filter(({ list }) => list);
  },
  toOffer: (lot) => ({
    id: `d${lot.id}`,
    name: `${kindOf(lot)?.name ?? 'Deed'} #${lot.id}`,
    sub: worldName(lot.world),
    by: dOwner(lot),
    korl: lot.list ?? 0,
    coin: 0,
    avax: 0,
    picture: () => buildingOf(kindOf(lot)),
    emo: kindOf(lot)?.icon ?? '📜',
    made: kindOf(lot)?.supply,
    mine: dMine(lot),
  }),
  knows: (id) => /^d\d+$/.test(id),
  open: ({ raw }) => dGo(raw),
  openText: '💬 Make an offer',
  viewText: () => 'View deed',
  buy(row, { name, raw: { id, list, listWei } }, done) {
    const press = async (button: HTMLButtonElement) => {
      if (!(await mayBuy('deeds', Number(id)))) return;
      const title = `Buy ${name} for ${pts(list)} $KORL?`;
      if (!listWei || !(await ask({ title, text: 'The deed goes to your wallet.', yes: 'Buy' }))) return;
      const sale = { does: 'buy', wei: listWei } as const;
      done(Boolean(await dSend(id, sale, button, '💎 Bought! The deed is yours.')));
    };
    v3Btn(row, '💎 Buy now', press);
  },
  manage: ({ raw }) => dGo(raw),
  facts: ({ sub, raw }) => {
    const kind = kindOf(raw);
    const supply: [string, string][] = kind ? [['Supply', `${kind.sold} of ${kind.supply} sold`]] : [];
    return [['District', sub], ['Deed', `#${raw.id}`], ...supply, onchain()];
  },
  sell: { icon: '📜', title: 'Land deed', line: 'Set a price on your deed', open: () => showScreen('deeds') },
};

const newDeeds: Market<DeedKind & { avax: bigint }> = {
  ...CITY,
  place: 61,
  async read(force) {
    await readDeeds(force);
    const left = [...DEED.kind.values()].filter(({ sold, supply }) => sold < supply);
    const priced = await Promise.all(left.map(async (kind) => ({ ...kind, avax: await askAvax(kind.id) })));
    return priced.filter(({ avax }) => avax);
  },
  toOffer: (kind) => ({
    id: `k${kind.id}`,
    name: kind.name,
    sub: `${worldName(kind.world)} · ${leftOf(kind)} left`,
    by: 'Korl Zezo',
    korl: 0,
    coin: 0,
    avax: amount(kind.avax),
    picture: () => buildingOf(kind),
    emo: kind.icon,
    made: kind.supply,
    mine: false,
  }),
  knows: (id) => /^k\d+$/.test(id),
  open: ({ raw }) => dShow(raw.id),
  openText: ({ avax }) => `🔺 Buy for ${mkAvax(avax)}`,
  viewText: () => 'View & buy',
  // The buyer picks the lot there.
  buy: () => {},
  manage: ({ raw }) => dShow(raw.id),
  facts: ({ raw }) => [
    ['District', worldName(raw.world)],
    ['Left', leftOf(raw)],
    ['Pay with', 'AVAX'],
    onchain(),
  ],
  note: 'A new deed from the city: you pick the lot on the map and pay in AVAX from your own wallet. Trading deeds between players is in $KORL.',
};

const palaces: Market<Palace> = {
  ...CITY,
  place: 60,
  async read(force) {
    await readPalaces(force);
    const { d } = PALACE_STATE;
    if (!d) throw new Error('The palaces could not be read.');
    const [avax, korl, left] = [wei(d.price_avax), wei(d.price_korl), PALACES - d.minted];
    const isOpen = d.contract && d.sale_open && left > 0 && (avax || korl);
    const resold = d.tokens
      .map((token) => ({ token, korl: wei(token.list_wei) }))
      .filter((each) => each.korl);
    return [...(isOpen ? [{ left, avax, korl }] : []), ...resold];
  },
  toOffer(palace) {
    const look = { coin: 0, emo: '🏛️', made: PALACES, picture: () => buildingOf({ item: PALACE }) };
    if ('token' in palace) {
      const { id, handle, owner, mine } = palace.token;
      const resale = { id: `palace${id}`, name: `${NAME} #${id}`, sub: 'Zire Vivi · resale', mine };
      return { ...look, ...resale, by: handle || shortAddress(owner), korl: korlOf(palace.korl), avax: 0 };
    }
    return {
      ...look,
      id: 'palace',
      name: NAME,
      sub: `Zire Vivi · ${palace.left} of ${PALACES} left`,
      by: 'Korl Zezo',
      avax: amount(palace.avax),
      korl: palace.avax ? 0 : korlOf(palace.korl),
      mine: false,
    };
  },
  knows: (id) => /^palace\d*$/.test(id),
  open: () => showScreen('palace'),
  openText: '🏛️ View & buy',
  viewText: () => 'View & buy',
  buy(row, { raw }, done) {
    if (!('token' in raw)) return;
    const { token, korl } = raw;
    v3Btn(row, '💎 Buy now', async (button) => {
      await buyListed(button, token.id, korl);
      await readPalaces(true);
      done(Boolean(PALACE_STATE.d?.tokens.some(({ id, mine }) => id === token.id && mine)));
    });
  },
  manage: () => showScreen('palace'),
  facts: ({ raw }) => [
    ['District', 'Zire Vivi'],
    'token' in raw ? ['Palace', `#${raw.token.id}`] : ['Left', `${raw.left} of ${PALACES}`],
    [
      'Pay with',
      'token' in raw ? '$KORL' : [raw.avax && 'AVAX', raw.korl && '$KORL'].filter(Boolean).join(' or '),
    ],
    onchain(),
  ],
  note: `A limited edition building for your Zire Vivi, owned on-chain as an NFT. Only ${PALACES} exist. While it stands in your park you earn ${percent(PALACE_BONUS)} extra in-game coins on all your income. A game item, not an investment.`,
};

async function readDeeds(force: boolean) {
  if (!(await dLoad(force))) throw new Error('The deeds could not be read.');
}

function kindOf({ kind }: DeedLot) {
  return DEED.kind.get(kind);
}

function leftOf({ sold, supply }: DeedKind) {
  return `${supply - sold} of ${supply}`;
}

function buildingOf(kind: { item: string } | undefined) {
  return lotPicture(kind ? { x: 0, y: 0, handle: '', item: kind.item } : null);
}

function amount(wei: bigint) {
  return Number(wei / 10n ** 14n) / 10_000;
}
