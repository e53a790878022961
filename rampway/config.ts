const {
  chainNetwork,
  chainId,
  chainRpc,
  chainExplorer,
  korlToken,
  nftMarket,
  prizeVault,
  korlSwap,
  korlPool,
} = SETTINGS;

/** Contracts by their names, until a setting says where they are. */
function contracts<const Names extends string[]>(...names: Names) {
  return Object.fromEntries(names.map((name) => [name, ''])) as Record<Names[number], string>;
}

/** The launch site on another chain. */
function onChain(id: number) {
  return {
    chainId: id,
    v7: {
      ...contracts('factory', 'router', 'hook', 'modules', 'swap', 'poolManager'),
      /** In wei, and in dollars, as whole numbers in text. */
      unit: '',
      startMc: '',
      /** Since this block of the chain they are there. */
      block: 0,
    },
    ...contracts('treasury', 'holders', 'factory', 'router', 'hook', 'swap', 'poolManager', 'wrapped'),
    block: 0,
    builders: { ...contracts('meta', 'bond', 'lock'), start: 0 },
  };
}

/**
 * The launch site's chain and contracts, as all pages of the platform read them. The game's payments, deeds and prizes
 * take theirs from the settings; the others come from the setting `launchSite`.
 */
const fields = {
  network: chainNetwork,
  ...contracts('king'),
  hidden: [] as string[],
  chainId,
  rpc: chainRpc,
  explorer: chainExplorer,
  quote: 'AVAX',
  /** The token before `korlNew`. */
  ...contracts('korl'),
  korlNew: korlToken,
  nftMarket,
  ...contracts('wavax', 'dexFactory'),
  korlPool,
  ...contracts('factory', 'router'),
  vault: prizeVault,
  ...contracts('orders', 'orders3', 'burner'),
  v2: contracts('factory', 'router', 'orders', 'orders3', 'rewards', 'treasury'),
  ...contracts('swap'),
  korlSwap,
  bridgeFeeBps: 50,
  ...contracts('promo'),
  v3: contracts('factory', 'router', 'orders', 'swap'),
  ...contracts('lock', 'competition'),
  /** The public key of the site's push messages. */
  vapid: '',
  v4: contracts('factory', 'router', 'orders', 'swap', 'holders'),
  ...contracts('lockOld', 'copy'),
  v5: contracts('factory', 'router', 'hook', 'swap', 'orders', 'poolManager', 'holders'),
  chains: {
    base: onChain(8453),
    bsc: onChain(56),
    eth: onChain(1),
    rh: onChain(4663),
    ely: onChain(99_901),
  },
  korlPair: contracts('factory', 'router', 'hook', 'swap'),
  builders: contracts('meta', 'bond', 'bondOld'),
  v7: contracts('factory', 'router', 'hook', 'modules', 'swap', 'orders', 'poolManager', 'holders'),
};

/** Takes over what a record says, however deep it stands. What else it names is no field. */
function filled<T extends object>(record: T, said: object): T {
  const entries = Object.entries(record).map(([name, value]) => {
    const own: unknown = Object.hasOwn(said, name) ? said[name as keyof typeof said] : value;
    const isRecord = typeof value === 'object' && !Array.isArray(value);
    return [name, isRecord ? filled(value, Object(own)) : own];
  });
  return Object.fromEntries(entries) as T;
}

export const launchSite = filled(fields, Object(JSON.parse(SETTINGS.launchSite || '{}')));

window.RAMPWAY_CONFIG = launchSite;
