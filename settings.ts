/**
 * Every address, key and limit that differs from one installation to the next.
 * An environment variable of the same name in capitals (`siteAddress` → `SITE_ADDRESS`) goes before the
 * value here. The server writes the public list into the page; the other one never leaves the server.
 */
export const publicSettings = {
  /** Where the game's backend answers; empty: where the page itself comes from. */
  backend: '',
  /** The publishable key that the page names itself with. It grants nothing. */
  apiKey: 'korl-public',
  /** The game's public address, for links in mails and invitations; empty: the page's own origin. */
  siteAddress: '',
  /** The game's account on X, linked from the header; empty: no link. */
  xAccount: '',
  /** Where players write to the team, such as help@city.example; empty: that account on X. */
  teamAddress: '',
  /** Where a player's profile on X is, followed by their name. */
  xProfiles: 'https://x.com/',
  /** Where players send an invitation by Telegram. */
  telegramShare: 'https://t.me/share/url',
  /** Finds a player's picture by their name on X. */
  avatarLookup: '/outside/avatars',
  /** An Open-Meteo forecast service for the city's live weather; empty: always fair. */
  weather: '/outside/weather',
  /**
   * The platform whose launch site, exchange and token page open within the game, such as https://platform.example;
   * empty: small pages of our own.
   */
  platform: '',
  /**
   * Keeps the older trading games switched off, with the lobby, the traders' profiles and the panels beside the weekly
   * prizes that came with them.
   */
  vobbleOff: true,
  /** Whether the best of each week win AVAX. The server sets it: without the prize vault and its key, nobody does. */
  avaxPrizes: false,
  /** Whether stocks have their real prices. The server sets it, by the service that it asks for them. */
  realStocks: false,
  /**
   * Live charts for the older trading games, shown with real prices only: TradingView's widgets and its site, and the
   * pages of the exchanges where $KORL and $PEAK trade.
   */
  chartWidgets: 'https://www.tradingview-widget.com/embed-widget',
  chartSite: 'https://www.tradingview.com',
  poolCharts: 'https://dexscreener.com/avalanche',
  /** The host that pages ask for market data, and the pages of the service that stands in for it. */
  dexScreener: 'api.dexscreener.com',
  geckoTerminalPage: 'https://www.geckoterminal.com',
  /** That service's API, such as https://api.geckoterminal.com; empty: a small market of our own. */
  geckoTerminal: '',
  /**
   * Where the chain of payments and prizes answers reads: an address, or several between commas, of which the
   * next one is asked when one fails. Empty: the city brings a chain with play money, all contracts and a test
   * wallet, which then fill in the settings from here to `treasury`. Choose before the first start: a city stays on its
   * chain, so one that was tried with play money is followed by a new one.
   */
  chainRpc: '',
  /** The Avalanche network, "mainnet" or "fuji", with its number, and the site that shows its transactions. */
  chainNetwork: 'mainnet',
  chainId: 43114,
  chainExplorer: '',
  /**
   * Contracts on that chain; without one, what it serves stays closed. `contracts/roles.ts` tells how they get there, in
   * which order and from which account. First the $KORL token itself.
   */
  korlToken: '',
  /**
   * Takes payments for what the city and its players sell. What has to be paid back is told in the log, and kept in the
   * database's table `refunds`.
   */
  cityPay: '',
  /** The one before it: whoever still has an old page open pays there, and gets what they paid for. */
  oldCityPay: '',
  /**
   * Holds $KORL that players lock for a boost. The old one gives back what they locked of an earlier token, which no
   * longer counts.
   */
  cityLock: '',
  oldCityLock: '',
  /** Deeds of plots and creations of players, each with the market where they are traded. */
  deeds: '',
  nftMarket: '',
  creations: '',
  creationMarket: '',
  /** The weekly AVAX prizes, and the pots of tournaments. */
  prizeVault: '',
  tournaments: '',
  /** Keeps what is paid for an agent's work until it is done. */
  hireEscrow: '',
  /** A site on which players run agents of their own, such as https://platform.example/agents/; empty: there is none. */
  agentSite: '',
  /** The Zezo Exchange, where players and agents trade shares, and what makes the agents' wallets. */
  agentExchange: '',
  agentWallets: '',
  /** The page that shows what an agent's wallet does, followed by its address; empty: no links. */
  agentExplorer: '',
  /** The ten palaces. */
  palaces: '',
  /** Swaps AVAX and $KORL in a city with play money. On a public chain nobody keeps its price, so it stays closed. */
  korlSwap: '',
  /** Answers many questions in one, at the same address on every public chain. */
  multicall: '0xcA11bde05977b3631167028862bE2a173976CA11',
  /** The account that receives the city's income. */
  treasury: '',
  /** How devices name the platform's wallet app and its Tessel wallet, once the player has picked one of them. */
  walletApp: 'korlan.wallet',
  tesselWallet: 'korlan.tessel',
  /** The contract whose code every KORL Wallet runs; without it, no wallet counts as one and gets its discount. */
  korlWallet: '',
  /** Where Relay tells what a payment costs in a coin of another chain; empty: players pay in $KORL and AVAX only. */
  relay: '',
  /**
   * The chains that it takes coins from, as JSON: number, name, coin, and the official contracts of their
   * stablecoins.
   */
  payChains: JSON.stringify([
    {
      id: 43114,
      n: 'Avalanche',
      nat: 'AVAX',
      t: {
        USDC: '0xB97EF9Ef8734C71904D8002F8b6Bc66Dd9c48a6E',
        USDT: '0x9702230A8Ea53601f5cD2dc00fDBc13d4dF4A8c7',
      },
    },
    {
      id: 1,
      n: 'Ethereum',
      nat: 'ETH',
      t: {
        USDC: '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48',
        USDT: '0xdAC17F958D2ee523a2206206994597C13D831ec7',
      },
    },
    { id: 8453, n: 'Base', nat: 'ETH', t: { USDC: '0x833589fCD6eDb6E08f4c7C32D4f71b54bdA02913' } },
    {
      id: 56,
      n: 'BNB Chain',
      nat: 'BNB',
      t: {
        USDC: '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d',
        USDT: '0x55d398326f99059fF775485246999027B3197955',
      },
    },
    {
      id: 42161,
      n: 'Arbitrum',
      nat: 'ETH',
      t: {
        USDC: '0xaf88d065e77c8cC2239327C5EDb3A432268e5831',
        USDT: '0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9',
      },
    },
    {
      id: 10,
      n: 'Optimism',
      nat: 'ETH',
      t: {
        USDC: '0x0b2C639c533813f4Aa9D7837CAf62653d097Ff85',
        USDT: '0x94b008aA00579c1307B0EF2c499aD98a8ce58e58',
      },
    },
    {
      id: 137,
      n: 'Polygon',
      nat: 'POL',
      t: {
        USDC: '0x3c499c542cEF5E3811e1192ce70d8cC03d5c3359',
        USDT: '0xc2132D05D31c914a87C6611C10748AEb04B58e8F',
      },
    },
  ]),
  /**
   * LI.FI's API, which finds a way from any token to $KORL for the Trade House; empty: the Trade House is closed. Then
   * the numbers of the chains that it takes tokens from, and the contract that buys on the launch site with them.
   */
  lifi: '',
  routeChains: '43114,8453,56,1,42161,137,10,143,59144,324,534352,999,4663,5042,99901',
  payZap: '',
  /** The project id at the relay of WalletConnect, by which the phone app reaches other wallets; empty: it doesn't. */
  walletRelay: '',
  /** Addresses that open those wallets' apps. */
  metamaskLink: 'https://metamask.app.link',
  trustLink: 'https://link.trustwallet.com',
  /** The pools in which the two coins trade on their decentralised exchange. */
  korlPool: '',
  peakPool: '',
  /**
   * The launch site's other contracts, for the platform's pages that look them up in `RAMPWAY_CONFIG`: JSON with the
   * names that `rampway/config.ts` lists, such as {"promo": "0x…", "v2": {"factory": "0x…"}}.
   */
  launchSite: '',
};

export const serverSettings = {
  /** The port that the game is served on. */
  port: 4280,
  /**
   * The address of this machine that it is served on; empty: all of them. Behind a proxy on the same machine,
   * 127.0.0.1 keeps everybody else from going past it; a proxy elsewhere needs a firewall that lets only it in.
   */
  listenOn: '',
  /**
   * The addresses of our own proxies, or ranges such as 10.0.0.0/8, between commas: what they say about where a visitor
   * comes from counts. Each has to add the address of whoever turned to it to the end of `X-Forwarded-For`. If it adds
   * none, all its visitors share one address with its limits, and one home; if it hands on only what they say
   * themselves, they make up where they are. A service in front of our own proxy is one, too: name its addresses as well,
   * or all newcomers share its few networks.
   */
  proxies: '127.0.0.1,::1',
  /** How many new players one address may bring in an hour: accounts, and names of guests. */
  newcomers: 40,
  /**
   * The folder of the embedded database and of uploaded files. Its `copies` have the city of every hour of the last day,
   * and of the end of each day of the last week. Other machines fetch them, and `pictures`, with any tool that copies
   * files, such as `rsync -a city.example:/srv/city/copies :/srv/city/pictures /backup`.
   */
  dataDir: 'data',
  /**
   * A PostgreSQL server to use instead of the embedded database, `postgres://name:password@host/city`. When that database is
   * empty, the start takes the city in `dataDir` along; its pictures stay there. Where both hold a city, the one on the
   * server opens.
   */
  databaseUrl: '',
  /**
   * Signs the players' access tokens, with 32 characters or more that nobody can guess; empty: a key is made at the first
   * start and kept with the city.
   */
  signingKey: '',
  /** Whether a new e-mail account has to be confirmed by a link in a mail. */
  confirmByMail: false,
  /** Sends the accounts' mails, `smtps://name:password@host`; empty: they are kept for a page that the start names. */
  mailServer: '',
  /** From whom they come. A real mail server takes only its own addresses. */
  mailSender: 'Korl Zezo <city@localhost>',
  /**
   * Signing in with X: the page it begins on, its API, and our client's id and secret there. Register
   * SITE_ADDRESS/auth/v1/callback there as the address to return to, such as https://city.example/auth/v1/callback.
   * Without a page, a small one of our own stands in, where the player picks a name. Choose before the first player comes:
   * who signed in by the stand-in doesn't find their city again by the real X, which gives them a new account.
   */
  xSignIn: '',
  xApi: '',
  xClient: '',
  xSecret: '',
  /** The private key of the prize vault's owner on a public chain; empty: nobody wins AVAX there. */
  vaultKey: '',
  /** The same for the tournaments, which are closed on a public chain without it. Each key sends for one contract only. */
  tournamentsKey: '',
  /** The same for the Zezo Exchange, which is closed on a public chain without it. */
  exchangeKey: '',
  /** The same for the escrow of hired advisers: without it, nobody can be hired on a public chain. */
  hireKey: '',
  /**
   * Real prices for the exchange: the API of Finnhub, https://finnhub.io/api/v1, and our key there. Empty: the city
   * draws its own.
   */
  stockPrices: '',
  stockPricesKey: '',
};

/** The environment variable of a setting. */
export function variableOf(setting: string) {
  return setting.replace(/[A-Z]/g, '_$&').toUpperCase();
}

type Values = Record<string, string | number | boolean>;

const switches = new Map([
  ['true', true],
  ['1', true],
  ['false', false],
  ['0', false],
]);

/** What an environment variable says, in place of the value in the list. */
function meant(variable: string, text: string, before: Values[string]) {
  if (typeof before === 'number') {
    if (!/^\s*\d+\s*$/.test(text))
      throw new Error(`${variable} has to be a whole number, 0 or more, such as ${variable}=${before}.`);
    return Number(text);
  }
  if (typeof before === 'boolean') {
    const isOn = switches.get(text.trim());
    if (isOn === undefined) throw new Error(`${variable} has to be true or false.`);
    return isOn;
  }
  return text;
}

function withEnvironment<T extends Values>(values: T, environment: Record<string, string | undefined>): T {
  const read = ([name, value]: [string, T[string]]) => {
    const variable = variableOf(name);
    const text = environment[variable];
    return [name, text === undefined ? value : meant(variable, text, value)];
  };
  return Object.fromEntries(Object.entries(values).map((entry) => read(entry as [string, T[string]]))) as T;
}

export type PublicSettings = typeof publicSettings;
export type ServerSettings = typeof serverSettings;

/** Both lists as they hold for this process. A value that can't be meant is an error, which says how to mend it. */
export function readSettings(environment: Record<string, string | undefined>) {
  return {
    page: withEnvironment(publicSettings, environment),
    server: withEnvironment(serverSettings, environment),
  };
}
