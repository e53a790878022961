/**
 * All addresses, keys and limits that differ between installations. An environment variable of the same name in
 * capitals (`siteAddress` → `SITE_ADDRESS`) overrides the value here. The server writes the public settings into the
 * page. The server settings never leave the server.
 */
export const publicSettings = {
  /** The address of the game's backend. Empty: the page's own origin. */
  backend: '',
  /** The publishable key that the page sends with its requests. It grants no rights. */
  apiKey: 'korl-public',
  /** The game's public address, for links in mails and invitations. Empty: the page's own origin. */
  siteAddress: '',
  /** The game's account on X, linked in the header. Empty: no link. */
  xAccount: '',
  /** The address for contacting the team, such as help@city.example. Empty: the account on X. */
  teamAddress: '',
  /** The address of profiles on X. The player's name is appended. */
  xProfiles: 'https://x.com/',
  /** The page for sharing an invitation on Telegram. */
  telegramShare: 'https://t.me/share/url',
  /** Finds a player's picture by their name on X. */
  avatarLookup: '/outside/avatars',
  /** An Open-Meteo forecast service for live weather in the city. Empty: the weather is always fair. */
  weather: '/outside/weather',
  /**
   * The platform whose launch site, exchange and token page open within the game, such as https://platform.example.
   * Empty: small built-in pages.
   */
  platform: '',
  /**
   * Turns off the older trading games, with the lobby, the traders' profiles and the panels next to the weekly prizes.
   */
  vobbleOff: true,
  /** Whether the best players of each week win AVAX. Set by the server, as it requires the prize vault and its key. */
  avaxPrizes: false,
  /** Whether stocks have their real prices. Set by the server, depending on `stockPrices`. */
  realStocks: false,
  /**
   * Live charts for the older trading games, only shown with real prices: TradingView's widgets and site, and the pages
   * of the exchanges where $KORL and $PEAK trade.
   */
  chartWidgets: 'https://www.tradingview-widget.com/embed-widget',
  chartSite: 'https://www.tradingview.com',
  poolCharts: 'https://dexscreener.com/avalanche',
  /** The host that pages request market data from, and the website of the service that replaces it when it fails. */
  dexScreener: 'api.dexscreener.com',
  geckoTerminalPage: 'https://www.geckoterminal.com',
  /** That service's API, such as https://api.geckoterminal.com. Empty: a small built-in market. */
  geckoTerminal: '',
  /**
   * The RPC address of the chain for payments and prizes, or several separated by commas. When one fails, the next one
   * is used. Empty: the city brings its own chain with play money, all contracts and a test wallet, which fill in the
   * settings from here to `treasury`. Choose before the first start: a city stays on its chain, so after a trial with
   * play money, start a new city.
   */
  chainRpc: '',
  /** The Avalanche network, "mainnet" or "fuji", its chain id, and the site that shows its transactions. */
  chainNetwork: 'mainnet',
  chainId: 43114,
  chainExplorer: '',
  /**
   * Contracts on that chain. A feature without its contract stays closed. `contracts/roles.ts` explains how to deploy
   * them, in which order and from which accounts. The first one is the $KORL token.
   */
  korlToken: '',
  /**
   * Receives payments for everything that the city and its players sell. Refunds that are due are logged, and stored in
   * the database's table `refunds`.
   */
  cityPay: '',
  /** The previous payment contract. Players who still have an old page open pay there, and get what they paid for. */
  oldCityPay: '',
  /** Holds $KORL that players lock for a boost. The old contract returns an earlier token, which no longer counts. */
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
  /** Holds the payment for an agent's work until it is done. */
  hireEscrow: '',
  /** A site where players run their own agents, such as https://platform.example/agents/. Empty: there is none. */
  agentSite: '',
  /** The Zezo Exchange, where players and agents trade shares, and the contract that creates the agents' wallets. */
  agentExchange: '',
  agentWallets: '',
  /** The page that shows the activity of an agent's wallet. The wallet's address is appended. Empty: no links. */
  agentExplorer: '',
  /** The ten palaces. */
  palaces: '',
  /** Swaps AVAX and $KORL in a city with play money. On a public chain, its price isn't updated, so it stays closed. */
  korlSwap: '',
  /** Batches several calls into one. It has the same address on every public chain. */
  multicall: '0xcA11bde05977b3631167028862bE2a173976CA11',
  /** The account that receives the city's income. */
  treasury: '',
  /**
   * The ids under which devices store which wallet the player chose: the platform's wallet app, or its Tessel wallet.
   */
  walletApp: 'korlan.wallet',
  tesselWallet: 'korlan.tessel',
  /** The contract whose code every KORL Wallet runs. Empty: no wallet is recognised as one, or gets its discount. */
  korlWallet: '',
  /** Relay's API, which calculates payments in coins of other chains. Empty: players can only pay in $KORL and AVAX. */
  relay: '',
  /** The chains that it accepts coins from, as JSON: id, name, native coin, and official contracts of stablecoins. */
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
   * LI.FI's API, which finds routes from any token to $KORL for the Trade House. Empty: the Trade House is closed. Then
   * the ids of the chains that it accepts tokens from, and the contract that buys on the launch site with them.
   */
  lifi: '',
  routeChains: '43114,8453,56,1,42161,137,10,143,59144,324,534352,999,4663,5042,99901',
  payZap: '',
  /** The project id at WalletConnect's relay, through which the phone app reaches other wallets. Empty: it can't. */
  walletRelay: '',
  /** Addresses that open the apps of those wallets. */
  metamaskLink: 'https://metamask.app.link',
  trustLink: 'https://link.trustwallet.com',
  /** The pools where the two coins are traded on their decentralised exchange. */
  korlPool: '',
  peakPool: '',
  /**
   * The launch site's other contracts, for pages of the platform that look them up in `RAMPWAY_CONFIG`: JSON with the
   * names that `rampway/config.ts` lists, such as {"promo": "0x…", "v2": {"factory": "0x…"}}.
   */
  launchSite: '',
};

export const serverSettings = {
  /** The port of the game. */
  port: 4280,
  /**
   * The address of this machine that the server listens on. Empty: all of them. Behind a proxy on the same machine, use
   * 127.0.0.1, so that visitors can't bypass the proxy. A proxy on another machine needs a firewall that only lets the
   * proxy in.
   */
  listenOn: '',
  /**
   * The addresses of your own proxies, or ranges such as 10.0.0.0/8, separated by commas. The server believes what they
   * say about a visitor's address. Each has to append the address of its client to `X-Forwarded-For`. If it appends
   * none, all its visitors share one address with its limits, and count as one household. If it only passes on the
   * header of its clients, they can fake their address. A service in front of your own proxy is a proxy, too: add its
   * addresses as well, or all newcomers share its few networks.
   */
  proxies: '127.0.0.1,::1',
  /** New players per hour from one address: accounts, and names of guests. */
  newcomers: 40,
  /**
   * The folder of the embedded database and of uploaded files. Its `copies` contain a backup for every hour of the last
   * day, and for the end of each day of the last week. Fetch them and `pictures` from another machine with any tool
   * that copies files, such as `rsync -a city.example:/srv/city/copies :/srv/city/pictures /backup`.
   */
  dataDir: 'data',
  /**
   * A PostgreSQL server to use instead of the embedded database, `postgres://name:password@host/city`. If that database
   * is empty, the start moves the city in `dataDir` there. Its pictures stay in `dataDir`. If both contain a city, the
   * one on the server opens.
   */
  databaseUrl: '',
  /** Signs access tokens: 32 random characters or more. Empty: created at the first start and kept with the city. */
  signingKey: '',
  /** Whether new e-mail accounts have to be confirmed by a link in a mail. */
  confirmByMail: false,
  /**
   * The mail server, `smtps://name:password@host`. Empty: mails are stored for a page whose address the start prints.
   */
  mailServer: '',
  /** The sender of these mails. A real mail server only accepts its own addresses. */
  mailSender: 'Korl Zezo <city@localhost>',
  /**
   * Signing in with X: the page where it begins, its API, and your client's id and secret there. Register
   * SITE_ADDRESS/auth/v1/callback there as the callback address, such as https://city.example/auth/v1/callback. Without
   * a page, a small built-in one replaces it, where players pick a name. Choose before the first player joins: players
   * who signed in by the stand-in get a new account with the real X, and don't find their city again.
   */
  xSignIn: '',
  xApi: '',
  xClient: '',
  xSecret: '',
  /** The private key of the prize vault's owner on a public chain. Empty: players can't win AVAX there. */
  vaultKey: '',
  /** The same for the tournaments, which are closed on a public chain without it. Each contract needs its own key. */
  tournamentsKey: '',
  /** The same for the Zezo Exchange, which is closed on a public chain without it. */
  exchangeKey: '',
  /** The same for the escrow of hired advisers. Without it, players can't hire any on a public chain. */
  hireKey: '',
  /**
   * Real stock prices: the API of Finnhub, https://finnhub.io/api/v1, and your key. Empty: the city generates its own.
   */
  stockPrices: '',
  stockPricesKey: '',
};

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

/** Parses an environment variable as the type of the default value. */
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

/** Returns both lists with the environment applied. Throws if a value is invalid, and says how to fix it. */
export function readSettings(environment: Record<string, string | undefined>) {
  return {
    page: withEnvironment(publicSettings, environment),
    server: withEnvironment(serverSettings, environment),
  };
}
