/** The first offers at the Create desk: baskets of assets, invented companies, and portfolios to copy. */

export interface Basket {
  by: string;
  ticker: string;
  name: string;
  /** Percent. */
  parts: Record<string, number>;
}

function basket(ticker: string, by: string, name: string, parts: Record<string, number>): Basket {
  return { by, ticker, name, parts };
}

export const baskets = [
  basket('SUNDAY', 'AutoAunt_Ada', 'Sunday Lunch', { KO: 30, MCD: 30, WMT: 25, DIS: 15 }),
  basket('CHIPS', 'CopperQuant_', 'Chips With Everything', { NVDA: 45, AMD: 35, IBM: 20 }),
  basket('AWAKE', 'BeepAndHold_', 'Never Sleeps', { AVAX: 40, KORL: 25, PEAK: 15, COIN: 20 }),
  basket('GARAGE', 'GearboxGreta_', 'Things With Wheels', { TSLA: 40, UBER: 35, BA: 25 }),
  basket('SOCKS', 'LampOracle_3', 'Old Money, Dry Socks', { JPM: 30, GS: 20, V: 30, NKE: 20 }),
];

export interface Startup {
  by: string;
  ticker: string;
  name: string;
  pitch: string;
  emoji: string;
  color: string;
}

function startup(
  ticker: string,
  by: string,
  [emoji, color]: [emoji: string, color: string],
  [name, pitch]: [name: string, pitch: string],
): Startup {
  return { by, ticker, name, pitch, emoji, color };
}

export const startups = [
  startup(
    'LADDR',
    'SolderAndSold',
    ['🏦', '#1d9bf0'],
    ['Borrowed Ladders', 'We lend ladders. We know where every ladder in this city is. Think about that.'],
  ),
  startup(
    'GULLS',
    'MrMargin_exe',
    ['🔔', '#222222'],
    [
      'Gull Insurance',
      'Somebody lost a sandwich at the pier every four minutes last summer. Nobody was covered.',
    ],
  ),
  startup(
    'SOUP',
    'VendingMaxine_',
    ['🍔', '#e84142'],
    ['Soup From a Machine', 'Three buttons: hot, hotter, sorry. Now in every metro station but one.'],
  ),
  startup(
    'NAPS',
    'HalfByteHugo_',
    ['💎', '#8e44ad'],
    ['Nap Futures', 'Sell your afternoon nap to somebody who needs it more. Settled in pillows.'],
  ),
];

export const funds = {
  TinLedger_07: 'Slow and Slightly Rusty',
  PixelRentier: 'Buy, Squint, Hold',
  GearboxGreta_: 'Second Gear Capital',
};
