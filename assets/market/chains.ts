import { ls } from '../../vobblehall/shared/device.ts';

/** The names of each chain: at DexScreener, on the site's pages, and at GeckoTerminal, if it supports the chain. */
const chains: [slug: string, key: string, network?: string][] = [
  ['avalanche', 'avax', 'avax'],
  ['ethereum', 'eth', 'eth'],
  ['base', 'base', 'base'],
  ['bsc', 'bsc', 'bsc'],
  ['arbitrum', 'arb', 'arbitrum'],
  ['polygon', 'pol', 'polygon_pos'],
  ['optimism', 'op', 'optimism'],
  ['solana', 'sol', 'solana'],
  ['hyperevm', 'hype', 'hyperevm'],
  ['robinhood', 'rh'],
  ['elysium', 'ely'],
  ['linea', 'linea', 'linea'],
  ['zksync', 'zk', 'zksync'],
  ['scroll', 'scr', 'scroll'],
  ['monad', 'mon', 'monad'],
  ['arc', 'arc'],
];

/** Networks that other pages of the site have found, by the chain's key. */
function found() {
  return new Map(Object.entries(ls<Record<string, string> | null>('korl-gtnets2', null) ?? {}));
}

export function networkOf(slug: string) {
  const [, key = slug, network] = chains.find(([each]) => each === slug) ?? [];
  return found().get(key) ?? network;
}

export function slugOf(network: string) {
  const saved = [...found()].find(([, each]) => each === network)?.[0];
  const key = saved ?? chains.find(([, , each]) => each === network)?.[1] ?? network;
  return chains.find(([, each]) => each === key)?.[0] ?? network;
}
