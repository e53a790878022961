/** Opens the prize vault on the chain each week, sends it the winners, and recovers unclaimed prizes. */
import { encodeAbiParameters, encodeFunctionData, type Hex, keccak256 } from 'viem';
import { PrizeVaultAbi } from '../../../contracts/abi.ts';
import { CLAIM_DAYS } from '../../../records/contests/prizes.ts';
import { claimsOpen, dateOf, raceEnds, startOfDate, startOfWeek } from '../../../records/week.ts';
import { inform } from '../../city/players/notices.ts';
import { type Call, everyWithContext, type ServerContext } from '../../define.ts';
import { openRounds } from './closing-bell.ts';

interface Round {
  id: number;
  week: string;
  closed_at: Date | null;
  chain_week: number | null;
  filled_to: string | null;
}

interface Prize {
  player: string;
  address: Hex;
  salt: Hex;
}

/** The selector of the vault's function that returns the contents of the next pot. */
const GATHERED_SELECTOR = '0x3e763371';

/** Saves each step before its transaction, and asks the vault whether it went through. So restarts repeat nothing. */
export const prizeVault = everyWithContext(20, async (context) => {
  if (!context.settings.prizeVault || !context.chain.vault) return;
  const rounds = await context.atomic((call) => unpaidRounds(call, context.settings.chainId));
  // Prizes without a winner go into the next pot, so weeks have to be settled in order.
  for (const round of rounds) {
    const week = await open(context, round);
    if (!round.closed_at) break;
    await settle(context, round, week);
  }
  await recoverUnclaimed(context);
});

/** The vault only pays for races during which it was configured. On a new chain, this week starts again. */
async function unpaidRounds(call: Call, chainId: number) {
  await openRounds(call);
  const monday = startOfWeek(call.now);
  if (call.now < raceEnds(monday))
    await call.all`update race_rounds set chain = ${chainId}, chain_week = null, filled_to = null
      where week = ${dateOf(monday)} and chain is distinct from ${chainId}`;
  return call.all<Round>`select id, week::text as week, closed_at, chain_week, filled_to::text as filled_to
    from race_rounds where settled_at is null and has_begun and chain = ${chainId} order by week`;
}

function vaultOf({ settings, chain }: ServerContext) {
  const vault = { address: settings.prizeVault as Hex, abi: PrizeVaultAbi } as const;
  return {
    currentWeek: () => chain.client.readContract({ ...vault, functionName: 'currentWeek' }),
    async week(number: number) {
      const args = [BigInt(number)] as const;
      const [pot, promised, claimsFrom] = await chain.client.readContract({
        ...vault,
        functionName: 'weeks_',
        args,
      });
      return { pot, promised, claimsFrom };
    },
    async gathered() {
      const { data } = await chain.client.call({ to: vault.address, data: GATHERED_SELECTOR });
      return BigInt(data ?? 0);
    },
  };
}

/** Opens a week in the vault. First pays into the pot, unless a launch site does so. */
async function open(context: ServerContext, { id, ...round }: Round) {
  const { vault } = context.chain;
  const { currentWeek, gathered } = vaultOf(context);
  let number = round.chain_week;
  let filledTo = BigInt(round.filled_to ?? 0);
  if (number === null) {
    number = await nextWeek(context);
    filledTo = (await gathered()) + (vault?.weekly ?? 0n);
    await context.atomic(
      (call) => call.all`update race_rounds set chain_week = ${number}, filled_to = ${String(filledTo)}
        where id = ${id} and chain_week is null`,
    );
  }
  if ((await currentWeek()) >= number) return number;
  const missing = filledTo - (await gathered());
  if (vault?.weekly && missing > 0n) await vault.send('0x', missing);
  await vault?.send(encodeFunctionData({ abi: PrizeVaultAbi, functionName: 'openWeek' }));
  return number;
}

/** The vault's next week. If the city knows none, another one may have used the vault, and left a week open. */
async function nextWeek(context: ServerContext) {
  const last = await context.atomic(
    (call) => call.one<{ chain_week: number }>`select chain_week from race_rounds
      where chain = ${context.settings.chainId} and chain_week is not null order by chain_week desc limit 1`,
  );
  if (last) return last.chain_week + 1;
  const { currentWeek, week } = vaultOf(context);
  const current = Number(await currentWeek());
  const isOpen = current > 0 && !(await week(current)).claimsFrom;
  return isOpen ? current : current + 1;
}

/** Sends the winners and their amounts to the vault, and the time from which they can claim. */
async function settle(context: ServerContext, { id, week }: Round, number: number) {
  const { pot, claimsFrom } = await vaultOf(context).week(number);
  // Saves the amounts, even if the vault knew the winners before a backup was restored.
  const prizes = await context.atomic((call) => {
    return call.all<Prize & { wei: string }>`update prizes
      set wei = coalesce(div(${String(pot)}::numeric * case place
          when 1 then first_bps when 2 then second_bps when 3 then third_bps end, 10000), 0)
        + coalesce(div(${String(pot)}::numeric * clan_bps, 10000 * clan_members), 0)
      from prize_rules where round = ${id} returning player, address, salt, wei::text as wei`;
  });
  let tx: string | null = null;
  if (!claimsFrom) {
    const now = await context.atomic(async (call) => call.now);
    const from = Math.max(claimsOpen(startOfDate(week)).getTime(), now.getTime());
    const data = encodeFunctionData({
      abi: PrizeVaultAbi,
      functionName: 'settle',
      args: [
        BigInt(number),
        BigInt(Math.floor(from / 1000)),
        prizes.map((prize) => codeOf(number, prize)),
        prizes.map(({ wei }) => BigInt(wei)),
      ],
    });
    tx = (await context.chain.vault?.send(data)) ?? null;
  }
  await context.atomic(async (call) => {
    await call.all`update race_rounds set settled_at = ${call.now}, settle_tx = ${tx} where id = ${id}`;
    const winners = prizes.filter(({ wei }) => BigInt(wei) > 0n).map(({ player }) => player);
    await notifyWinners(call, { id, week }, winners);
  });
}

async function notifyWinners(call: Call, { id, week }: Pick<Round, 'id' | 'week'>, winners: string[]) {
  const news = { about: `prizes ${id}`, screen: 'prizes' };
  await inform(call, winners, { ...news, text: '🏆 You won a weekly AVAX prize' });
  const at = claimsOpen(startOfDate(week));
  if (at > call.now)
    await inform(call, winners, { ...news, text: '🏆 Your AVAX prize is ready to claim', at });
}

/** The hash by which the vault knows a winner. */
function codeOf(week: number, { address, salt }: Prize) {
  const types = [{ type: 'uint256' }, { type: 'address' }, { type: 'bytes32' }] as const;
  return keccak256(encodeAbiParameters(types, [BigInt(week), address, salt]));
}

/** Moves unclaimed prizes into the next pot. */
async function recoverUnclaimed(context: ServerContext) {
  const { settings, chain, atomic } = context;
  const old = await atomic(
    (call) => call.all<{ id: number; chain_week: number }>`select id, chain_week from race_rounds
      where settled_at < ${call.now}::timestamptz - make_interval(days => ${CLAIM_DAYS}) and swept_at is null
        and chain = ${settings.chainId} order by week`,
  );
  for (const { id, chain_week } of old) {
    const { promised } = await vaultOf(context).week(chain_week);
    const args = [BigInt(chain_week)] as const;
    const data = encodeFunctionData({ abi: PrizeVaultAbi, functionName: 'sweep', args });
    if (promised > 0n) {
      const isOver = await chain.client
        .call({ ...(chain.vault && { account: chain.vault.owner }), to: settings.prizeVault as Hex, data })
        .catch(() => null);
      if (!isOver) continue;
      await chain.vault?.send(data);
    }
    await atomic((call) => call.all`update race_rounds set swept_at = ${call.now} where id = ${id}`);
  }
}
