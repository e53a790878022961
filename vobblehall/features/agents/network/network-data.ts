import type { NetAgent, NetListing, NetMe, NetPublic } from '../../../../records/agents/network.ts';
import type { ExchangeCompany } from '../../../../records/agents/zezo-exchange.ts';
import { type FurnitureCatalogue, VAULT_GROUP } from '../../../../records/furnishing/furniture.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { furnCat } from '../../furnishing/catalogue.ts';
import { pieceIcon } from '../../markets/storage/piece.ts';
import { readNetwork } from './state.ts';
import { korlBalance, ownerOf } from './wallet.ts';

export interface Network {
  pub: NetPublic;
  /** Null for guests. */
  me: NetMe | null;
  /** By agent key. */
  wallets: Record<string, WalletState>;
  /** Only loaded if one of the player's agents trades shares. */
  companies: ExchangeCompany[];
}

/** The state of an agent's wallet on the chain. */
export interface WalletState {
  /** Null if the wallet isn't deployed yet. Not read once the server has confirmed the wallet. */
  owner: string | null;
  /** Null if it can't be read. */
  korl: number | null;
  /** Older wallets that still hold $KORL. */
  left: { wallet: string; owner: string; korl: number }[];
}

export const UNKNOWN_WALLET: WalletState = { owner: null, korl: null, left: [] };

let furniture: FurnitureCatalogue = new Map();

export function furnitureOf(code: string) {
  return furniture.get(code);
}

export function pictureOf(code: string) {
  return pieceIcon(code, furnitureOf(code)?.cat === VAULT_GROUP);
}

export function allFurniture() {
  return [...furniture.values()];
}

async function read(): Promise<Network> {
  const own = verified() ? rpc('net_me') : null;
  const [pub, me, rows] = await Promise.all([readNetwork(true), own, furnCat()]);
  furniture = rows;
  const agents = me?.agents ?? [];
  const wallets = agents.map(async (agent) => [agent.key, await readWallet(agent)] as const);
  const trades = agents.some(({ role }) => role !== 'shop');
  const companies = trades ? (await rpc('exchange_market')).companies : [];
  return { pub, me, wallets: Object.fromEntries(await Promise.all(wallets)), companies };
}

async function readWallet({ wallet, wallet_ok, older }: NetAgent): Promise<WalletState> {
  if (!wallet) return UNKNOWN_WALLET;
  try {
    const [owner, korl] = await Promise.all([wallet_ok ? null : ownerOf(wallet), korlBalance(wallet)]);
    const before = older.map(async (one) => ({ ...one, korl: await korlBalance(one.wallet) }));
    return { owner, korl, left: (await Promise.all(before)).filter((one) => one.korl) };
  } catch {
    return UNKNOWN_WALLET;
  }
}

const caching = { fresh: 15_000, withCity: true, follows: ['agents', 'dealings'] };

export const NETWORK_DATA = cachedAnswer('network', read, caching);

const shops = new Map<string, ReturnType<typeof cachedAnswer<NetListing[]>>>();

/**
 * Returns the offers of an agent's shop, by the agent's key. An empty key stands for the newest offers of all shops.
 */
export function shopOf(agent: string) {
  const ask = () => rpc('net_shop_list', { p_agent: agent || null });
  const cached = shops.get(agent) ?? cachedAnswer('network', ask, caching);
  shops.set(agent, cached);
  return cached;
}
