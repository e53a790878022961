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

/** Contracts by name, without an address until a setting provides it. */
function contracts<const Names extends string[]>(...names: Names) {
  return Object.fromEntries(names.map((name) => [name, ''])) as Record<Names[number], string>;
}

/** The launch site's contracts on another chain. */
function onChain(id: number) {
  return {
    chainId: id,
    v7: {
      ...contracts('factory', 'router', 'hook', 'modules', 'swap', 'poolManager'),
      /** Whole numbers as strings: in wei, and in dollars. */
      unit: '',
      startMc: '',
      /** The block in which the contracts were deployed. */
      block: 0,
    },
    ...contracts('treasury', 'holders', 'factory', 'router', 'hook', 'swap', 'poolManager', 'wrapped'),
    block: 0,
    builders: { ...contracts('meta', 'bond', 'lock'), start: 0 },
  };
}

/**
 * The launch site's chain and contracts, for all pages of the platform. Contracts that the game uses come from their
 * own settings, the others from the setting `launchSite`.
 */
const fields = {
  network: chainNetwork,
  ...contracts('king'),
  hidden: [] as string[],
  chainId,
  rpc: chainRpc,
  explorer: chainExplorer,
  quote: 'AVAX',
  /** The token that `korlNew` replaced. */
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
  /** The public key for the site's push messages. */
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

/** Overwrites known fields with those in `said`, at any depth. Ignores unknown ones. */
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
