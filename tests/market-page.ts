import { tab } from '../vobblehall/core/page/tabs.ts';
import { storeSignIn } from '../vobblehall/core/player.ts';
import * as marketplace from '../vobblehall/features/markets/marketplace/marketplace.ts';
import { addMarket } from '../vobblehall/features/markets/marketplace/markets.ts';
import { v3Btn } from '../vobblehall/panel/kit.ts';
import { showScreen } from '../vobblehall/panel/screens.ts';
import * as sidePanel from '../vobblehall/panel/side-panel.ts';

interface Teapot {
  colour: string;
  price: number;
  /** The end of its auction, in milliseconds. */
  ends?: number;
}

/** Test data: the offers, the behaviour of the server, and the events so far. */
export const market = { teapots: [] as Teapot[], isSilent: false, hasMore: false, events: [] as string[] };

const panel = document.createElement('aside');
panel.id = 'cpanel';
document.body.replaceChildren(panel);
const exp = Date.now() + 1e9;
storeSignIn({ at: 'token', rt: '', exp, handle: '@anna', kind: 'email', avatar: null });
sidePanel.install();
marketplace.install();
// The panel is part of the city's tab.
tab('zezo');
addMarket<Teapot>({
  cat: 'tea',
  title: 'Teapots',
  tag: 'Teapot',
  place: 1,
  turn: 1,
  async read() {
    if (market.isSilent) throw new Error('The kettle is on.');
    return market.teapots;
  },
  hasMore: () => market.hasMore,
  toOffer: ({ colour, price, ends }) => ({
    id: `t${colour}`,
    name: `${colour} teapot`,
    sub: 'Holds six cups',
    by: '@Ben',
    korl: 0,
    coin: price,
    avax: 0,
    emo: '🫖',
    ...(ends && { ends }),
    mine: false,
  }),
  knows: (id) => id.startsWith('t'),
  open: ({ name }) => market.events.push(`looked at ${name}`),
  openText: 'Look inside',
  buy: (row, { raw }, done) => {
    v3Btn(row, 'Buy the teapot', () => {
      market.teapots = market.teapots.filter((teapot) => teapot !== raw);
      done(true);
    });
  },
  manage: () => {},
  facts: ({ raw }) => [['Colour', raw.colour]],
  sell: { icon: '🫖', title: 'A teapot', line: 'Yours', open: () => market.events.push('sold') },
});
Object.assign(window, { market, showMarket: () => showScreen('mkt') });
