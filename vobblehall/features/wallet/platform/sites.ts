import { korlSale } from '../../../../records/wallet/payments.ts';
import { TRADE_RATE } from '../../../../records/wallet/trading.ts';
import { hasExchange } from '../../../shared/real.ts';

/** One of the platform's sites, which open in a dialog. */
interface Site {
  title: string;
  /** The address of the full site. */
  full: string;
  tabs: [key: string, label: string, address: string][];
}

interface Guide {
  /** What players can get there. */
  coins?: string;
  steps: [title: string, text: string][];
}

/** Without the platform, simple pages replace its sites. They only know AVAX and $KORL. */
const hasPlatform = Boolean(SETTINGS.platform);
const buying = `/trade/?${new URLSearchParams({ t: `avax:${SETTINGS.korlToken}`, embed: '1', quick: '1' })}`;

/** Tokens can only be launched on the platform. */
const launches: Site['tabs'] = [
  ['explore', 'New launches', '/rampway/?embed=1#explore'],
  ['create', 'Launch a token', '/rampway/?embed=1#create'],
];

export const PLAT: Record<string, Site> = Object.assign(Object.create(null), {
  ...(hasExchange() && {
    launch: {
      title: '🚀 KORL Rampway',
      full: '/rampway/',
      tabs: [...(hasPlatform ? launches : []), ['traders', 'Top traders', '/rampway/?embed=1#traders']],
    },
  }),
  ...(hasExchange() && {
    bourseway: {
      title: '🌐 KORLAN Bourseway',
      full: '/trade/',
      tabs: [
        ['swap', hasPlatform ? 'Swap · 16 chains' : 'Swap', '/trade/?embed=1'],
        ['terminal', hasPlatform ? 'Pro terminal' : 'Price chart', '/trade/terminal/?embed=1'],
      ],
    },
  }),
  korlpage: {
    title: '💎 $KORL',
    full: '/spinwell/',
    tabs: [
      ['korl', hasPlatform ? '$KORL & Spinwell' : 'About $KORL', '/spinwell/?embed=1'],
      ...(hasExchange() ? [['buy', 'Buy $KORL', buying] satisfies Site['tabs'][number]] : []),
    ],
  },
} satisfies Record<string, Site>);

/** The city doesn't see trades on the platform, so they bring no coins. */
const wholeGuides: Record<string, Guide> = {
  'launch:explore': {
    steps: [
      ['Pick a token', 'Tap a launch to see its chart, holders and bonding curve.'],
      [
        'Connect your wallet',
        'Use the Connect button in the window. Same wallet as the one linked to your city.',
      ],
      ['Buy or sell', 'Type an amount and confirm in your wallet.'],
    ],
  },
  'launch:create': {
    steps: [
      ['Choose a chain', 'Pick the chain your token lives on. Fees and speed differ per chain.'],
      ['Name, ticker and picture', 'Short ticker, clear picture, a line about your project.'],
      ['Launch', 'Confirm in your wallet. Your token shows up under New launches and on the full Rampway.'],
      ['Share it', 'Post the link on X and Telegram.'],
    ],
  },
  'launch:traders': {
    coins: '🏆 Top traders get seen by the whole city',
    steps: [
      ['See who leads', 'The best traders of the week.'],
      ['Learn from them', 'Tap a trader to see what they hold.'],
    ],
  },
  'bourseway:swap': {
    steps: [
      ['Connect', 'Connect the wallet you linked to your city.'],
      ['Pick from and to', 'Any token on 16 chains. Different chains? The route goes crosschain by itself.'],
      ['Check the quote', 'You see the rate, fees and time before you confirm.'],
      ['Confirm', 'Sign in your wallet.'],
    ],
  },
  'bourseway:terminal': {
    steps: [
      ['Search a token', 'Paste a contract or type a name.'],
      ['Read the chart', 'Price, volume and liquidity live.'],
      ['Trade', 'Market or limit, signed in your own wallet.'],
    ],
  },
};

const smallGuides: Record<string, Guide> = {
  launch: {
    coins: '🏆 Top traders get seen by the whole city',
    steps: [['See who leads', 'The best traders of the week.']],
  },
  bourseway: {
    coins: `🪙 ${TRADE_RATE} city coins per $1 swapped + big trading bonuses`,
    steps: [
      ['Type an amount', 'Pay in AVAX or in $KORL. You see what you get before you confirm.'],
      ['Connect', 'Connect the wallet you linked to your city.'],
      ['Confirm', 'Sign in your wallet. Coins and bonuses reach your city within the hour.'],
    ],
  },
};

/** Steps by site and tab, or by site. */
export const PGUIDE: Record<string, Guide> = {
  ...(hasPlatform ? wholeGuides : smallGuides),
  korlpage: {
    coins: '💎 $KORL powers the whole city',
    steps: [
      ['Buy a little $KORL', 'A few dollars is enough for jets, lots and creations.'],
      ['Build and create', 'Lakes lots, homes, art and NFTs in the Builder Centre.'],
      [
        'Sell for $KORL',
        `Every sale is onchain: ${korlSale.treasury}% to the treasury, ${korlSale.burned}% burned.`,
      ],
    ],
  },
};
