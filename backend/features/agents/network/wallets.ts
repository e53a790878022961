/** The wallet contracts of agents. Their owners are only read from the chain. */
import { type Hex, hexToString, toHex } from 'viem';
import { AgentWalletsAbi, ExchangeAbi } from '../../../../contracts/abi.ts';
import { DAY } from '../../../../records/time.ts';
import { inform } from '../../../city/players/notices.ts';
import { withdrawNotices } from '../../../city/withdraw-notices.ts';
import { type Call, int, proc, text } from '../../../define.ts';
import { onChain } from '../../../on-chain.ts';
import { need, ownAgent } from './agents.ts';

const TEN_THOUSANDTH = 10n ** 14n;
/** Caps the end of limits, in Unix seconds. Some limits never end. */
const MAX_END = 4e9;
const DAYS_AHEAD = 3;

/** The salt that determines the address of an agent's wallet, together with its owner. */
export function saltOf({ key }: { key: string }) {
  return toHex(key, { size: 32 });
}

function keyIn(salt: Hex) {
  return /^0x((?:3\d|6[1-6]){12})0{40}$/.test(salt) ? hexToString(salt, { size: 32 }) : null;
}

/** Stores where the page expects the wallet. It can be replaced, as the wallet may never be created. */
export const net_wallet = proc({ p_id: int, p_wallet: text }, async (call, { p_id, p_wallet }) => {
  const { id } = await ownAgent(call, p_id);
  const address = p_wallet.toLowerCase();
  need(/^0x[0-9a-f]{40}$/.test(address), 'bad_wallet');
  need(!(await call.one`select from trading_wallets() where agent = ${id}`), 'wallet_set');
  const others = await call.one`select from agent_wallets where address = ${address} and agent <> ${id}`;
  need(!others, 'wallet_used');
  await call.all`update agents set expected_wallet = ${address}, older_wallets = array(
      select made.address from agent_wallets made
      where agent = agents.id and (made.address = expected_wallet or made.address = any(older_wallets))
    ) where id = ${id}`;
  return true;
});

interface Limits {
  perTrade: bigint;
  perDay: bigint;
  until: bigint;
}

function inColumns({ perTrade, perDay, until }: Limits) {
  const inKorl = (wei: bigint) => Number(wei / TEN_THOUSANDTH) / 10_000;
  return {
    per_trade: inKorl(perTrade),
    per_day: inKorl(perDay),
    until: new Date(1000 * Math.min(Number(until), MAX_END)),
  };
}

/** Anyone can create a wallet for any agent. It only counts while the player has linked the wallet that owns it. */
export const agentWallet = onChain(
  'agentWallets',
  AgentWalletsAbi,
  'Created',
  async ({ args }, { chain, settings }) => {
    const exchange = { address: settings.agentExchange as Hex, abi: ExchangeAbi } as const;
    const found = { functionName: 'mandates', args: [args.wallet] } as const;
    const [perTrade, perDay, until] = await chain.client.readContract({ ...exchange, ...found });
    const limits = inColumns({ perTrade, perDay, until });
    const [address, owner] = [args.wallet.toLowerCase(), args.owner.toLowerCase()];
    return async (call) => {
      const agent = await call.one<{ id: number }>`select id from agents where key = ${keyIn(args.salt)}`;
      if (!agent) return 'unknown';
      await call.insert('agent_wallets', [{ address, agent: agent.id, owner, ...limits }]);
      await notifyOfEnd(call, address, limits.until);
      return 'made';
    };
  },
);

/** Stores new limits, and schedules notices about their end. Limits last 30 days unless they are set again. */
export async function saveLimits(call: Call, address: string, limits: Limits) {
  const { per_trade, per_day, until } = inColumns(limits);
  const updated = await call.one`update agent_wallets
    set per_trade = ${per_trade}, per_day = ${per_day}, until = ${until}
    where address = ${address} returning agent`;
  await (updated ? notifyOfEnd(call, address, until) : notifyPlayer(call, address, until));
}

/** Limits of the player's own wallet. Without them, neither the player nor their trading agent can buy. */
async function notifyPlayer(call: Call, address: string, until: Date) {
  const linked = await call.one<{ player: string }>`select player from wallets where address = ${address}`;
  if (!linked) return;
  const about = `limits of ${linked.player}`;
  await withdrawNotices(call, about);
  if (until <= call.now) return;
  const text = '⏳ Your limits at the Zezo Exchange have ended. Set them again (tab Limits) to go on buying.';
  await inform(call, [linked.player], { about, text, screen: 'exchange', at: until });
}

async function notifyOfEnd(call: Call, address: string, until: Date) {
  const agent = await call.one<{ id: number; name: string; owner: string }>`select id, name, agents.owner
    from trading_wallets() join agents on id = agent where address = ${address}`;
  if (!agent) return;
  const about = `limits of agent ${agent.id}`;
  await withdrawNotices(call, about);
  if (until <= call.now) return;
  const text = `⏳ The limits of ${agent.name} end in ${DAYS_AHEAD} days. Set them again, or it stops trading.`;
  const at = new Date(until.getTime() - DAYS_AHEAD * DAY);
  const endText = `⏳ The limits of ${agent.name} have ended. Set them again, and it goes on trading.`;
  const news = { about, screen: 'network' };
  await inform(call, [agent.owner], { ...news, text, at, until });
  // For players who were away in the last days before the end.
  await inform(call, [agent.owner], { ...news, text: endText, at: until });
}
