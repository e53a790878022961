/** What the Network's screen shows: everybody's agents, and more of the player's own. */

import type { NetAgent, NetListing, NetMe, NetPublic } from '../../../../records/agents/network.ts';
import type { ExchangeCompany } from '../../../../records/agents/zezo-exchange.ts';
import { type FurnitureCatalogue, VAULT_GROUP } from '../../../../records/furnishing/furniture.ts';
import { rpc } from '../../../core/backend.ts';
import { verified } from '../../../core/player.ts';
import { answerFor } from '../../../panel/answers.ts';
import { furnCat } from '../../furnishing/catalogue.ts';
import { pieceIcon } from '../../markets/storage/piece.ts';
import { readNetwork } from './state.ts';
import { korlIn, ownerOf } from './wallet.ts';

export interface Network {
  pub: NetPublic;
  /** None for guests. */
  me: NetMe | null;
  /** By the agents' keys. */
  purses: Record<string, Purse>;
  /** For agents who trade shares. */
  companies: ExchangeCompany[];
}

/** An agent's wallet, as the chain shows it. */
export interface Purse {
  /** Null while it isn't made. */
  owner: string | null;
  /** Null when it can't be read. */
  korl: number | null;
  /** Those of its older wallets in which $KORL is left. */
  left: { wallet: string; owner: string; korl: number }[];
}

export const NO_PURSE: Purse = { owner: null, korl: null, left: [] };

let furniture: FurnitureCatalogue = new Map();

export function furnitureOf(code: string) {
  return furniture.get(code);
}

/** The picture of a piece of furniture. */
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
  const purses = agents.map(async (agent) => [agent.key, await purseOf(agent)] as const);
  const trades = agents.some(({ role }) => role !== 'shop');
  const companies = trades ? (await rpc('exchange_market')).companies : [];
  return { pub, me, purses: Object.fromEntries(await Promise.all(purses)), companies };
}

async function purseOf({ wallet, wallet_ok, older }: NetAgent): Promise<Purse> {
  if (!wallet) return NO_PURSE;
  try {
    const [owner, korl] = await Promise.all([wallet_ok ? null : ownerOf(wallet), korlIn(wallet)]);
    const before = older.map(async (one) => ({ ...one, korl: await korlIn(one.wallet) }));
    return { owner, korl, left: (await Promise.all(before)).filter((one) => one.korl) };
  } catch {
    return NO_PURSE;
  }
}

const keeping = { fresh: 15_000, withCity: true, follows: ['agents', 'dealings'] };

export const KNOWN = answerFor('network', read, keeping);

const shops = new Map<string, ReturnType<typeof answerFor<NetListing[]>>>();

/** What an agent sells, by its key; without one, what is new in all shops. */
export function shopOf(agent: string) {
  const ask = () => rpc('net_shop_list', { p_agent: agent || null });
  const known = shops.get(agent) ?? answerFor('network', ask, keeping);
  shops.set(agent, known);
  return known;
}
