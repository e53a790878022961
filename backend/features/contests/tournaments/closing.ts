/** Ends the tournaments on Sunday evening. Pays the winners, or returns the players' part of the pot. */
import { encodeFunctionData, formatEther, type Hex } from 'viem';
import { TournamentsAbi } from '../../../../contracts/abi.ts';
import { tournamentEnds } from '../../../../records/contests/tournaments.ts';
import { addNews } from '../../../city/hall/news.ts';
import { inform } from '../../../city/players/notices.ts';
import { type Call, everyWithContext, type ServerContext } from '../../../define.ts';
import { limitHomeWins } from './at-home.ts';
import { mondayOf, offered, type Team, type Tournament, teamsIn } from './scoring.ts';
import { prizesOf } from './sharing.ts';

/** Wallets per transaction. That is enough for all winners, and for some players whose payment didn't count. */
const BATCH_SIZE = 60;
const MIN_CLANS = 2;
const titles: Record<string, string> = {
  growth: 'growth tournament',
  park: 'Zire Vivi tournament',
  clan: 'clan tournament',
};

/** Idempotent: reads from the chain what was paid. The contract refuses a second payment, as the pot is empty. */
export const tournamentEnd = everyWithContext(20, async (context) => {
  if (!context.settings.tournaments || !context.chain.pots) return;
  const open = await context.atomic(unsettled);
  if (!open.length) return;
  await context.chain.catchUp();
  for (const tournament of open)
    await settle(context, tournament).catch((error) =>
      console.error(`Closing tournament ${tournament.id} failed, will retry:`, error.stack),
    );
});

/** Past tournaments with something left in the pot. Payments for entries that don't count can also arrive later. */
async function unsettled(call: Call) {
  const unpaid =
    await call.all<Tournament>`select id, kind, week::text as week, fee_usd::float as fee_usd, status
    from tournaments where status <> 'cancelled'
      and exists (select from tournament_entries where tournament = id and settled_tx is null
        and (due > 0 or status <> 'paid'))
    order by id`;
  return unpaid.filter((tournament) => call.now >= tournamentEnds(mondayOf(tournament)));
}

async function settle(context: ServerContext, tournament: Tournament) {
  const { id } = tournament;
  // Waits until the city knows all payments into the pot.
  if ((await inPot(context, id)) !== (await context.atomic((call) => expectedPot(call, id)))) return;
  if (tournament.status === 'open') await context.atomic((call) => close(call, tournament));
  const status = await context.atomic(
    (call) => call.one<{ status: string }>`select status from tournaments where id = ${id}`,
  );
  if (status?.status === 'refunding') await cancel(context, id);
  else await pay(context, id);
}

function contractOf({ settings }: ServerContext) {
  return { address: settings.tournaments as Hex, abi: TournamentsAbi } as const;
}

function inPot(context: ServerContext, id: number) {
  const args = [BigInt(id)] as const;
  return context.chain.client.readContract({ ...contractOf(context), functionName: 'pots', args });
}

/** The content of the pot, as far as the city knows. */
async function expectedPot(call: Call, id: number) {
  const sums = await call.one<{ left: string }>`select
      coalesce(sum(stake) - coalesce(sum(due) filter (where settled_tx is not null), 0), 0)::text as left
    from tournament_entries where tournament = ${id}`;
  return BigInt(sums?.left ?? 0);
}

async function close(call: Call, tournament: Tournament) {
  const { id, kind } = tournament;
  const teams = await teamsIn(call, tournament);
  const status = teams.length && !isContest(kind, teams) ? 'refunding' : 'closing';
  const isOpen = await call.one`update tournaments set status = ${status}
    where id = ${id} and status = 'open' returning id`;
  if (!isOpen || status === 'refunding') return;
  const prizes = prizesOf(teams);
  const entries = teams.flatMap((team) => team.entries);
  const atHome = call.isPlayMoney ? await limitHomeWins(call, entries, prizes) : new Map<string, bigint>();
  for (const [index, team] of teams.entries())
    for (const { wallet } of team.entries)
      await call.all`update tournament_entries set team = ${team.name}, score = ${team.score}, rank = ${index + 1},
        due = ${String(prizes.get(wallet) ?? 0)}::numeric, at_home = ${String(atHome.get(wallet) ?? 0)}::numeric
        where tournament = ${id} and wallet = ${wallet}`;
  const [winner] = teams;
  if (!winner) return;
  const won = winner.entries.reduce((sum, { wallet }) => sum + (prizes.get(wallet) ?? 0n), 0n);
  const amount = Math.round(Number(formatEther(won))).toLocaleString('en-US');
  await addNews(call, 'tournament', {
    winner: winner.name,
    tournament: titles[kind] ?? 'tournament',
    amount,
  });
}

/** Whether there are enough players, and one has scored. */
function isContest(kind: string, teams: Team[]) {
  const rules = offered.find((tournament) => tournament.kind === kind);
  const players = teams.reduce((sum, { entries }) => sum + entries.length, 0);
  const isEnough = players >= (rules?.leastPlayers ?? 0) && (kind !== 'clan' || teams.length >= MIN_CLANS);
  return isEnough && teams.some(({ score }) => score > 0);
}

/** Lets players take back their part of the pot. Cancelling twice does no harm. */
async function cancel({ chain, atomic }: ServerContext, id: number) {
  const args = [BigInt(id)] as const;
  await chain.pots?.send(encodeFunctionData({ abi: TournamentsAbi, functionName: 'cancel', args }));
  await atomic(async (call) => {
    const cancelled = await call.one<Tournament>`update tournaments set status = 'cancelled'
      where id = ${id} and status <> 'cancelled' returning *`;
    if (cancelled)
      await notifyPlayers(
        call,
        cancelled,
        (title) => `The ${title} had no winner. Take back your part of the pot.`,
      );
  });
}

async function pay({ chain, atomic }: ServerContext, id: number) {
  const due = await atomic(
    (call) => call.all<{ wallet: Hex; wei: string }>`select wallet, due::text as wei from tournament_entries
      where tournament = ${id} and due > 0 and settled_tx is null order by rank, at limit ${BATCH_SIZE}`,
  );
  if (due.length) {
    const args = [BigInt(id), due.map(({ wallet }) => wallet), due.map(({ wei }) => BigInt(wei))] as const;
    await chain.pots?.send(encodeFunctionData({ abi: TournamentsAbi, functionName: 'payOut', args }));
    await chain.catchUp();
  }
  await atomic(async (call) => {
    const paid = await call.one<Tournament>`update tournaments set status = 'paid'
      where id = ${id} and status = 'closing' and not exists (
        select from tournament_entries where tournament = ${id} and due > 0 and settled_tx is null) returning *`;
    if (paid) await notifyPlayers(call, paid, resultOf);
  });
}

interface Result {
  player: string;
  rank: number | null;
  due: string;
  /** The refund for losses to others in the same home, which is part of `due`. */
  back: string;
}

function resultOf(title: string, { rank, due, back }: Result) {
  const inWords = (wei: bigint) => Math.round(Number(formatEther(wei))).toLocaleString('en-US');
  if (!rank)
    return `The ${title} is over${BigInt(due) ? ': your part of the pot is back in your wallet' : ''}`;
  const won = BigInt(due) - BigInt(back);
  const prize = won ? ` and won ${inWords(won)} $KORL` : '';
  const rest = BigInt(back) ? `. ${inWords(BigInt(back))} $KORL of your entry came back` : '';
  return `The ${title} is over: you took place ${rank}${prize}${rest}`;
}

/** Notifies all players who have paid, even if their payment didn't count. */
async function notifyPlayers(
  call: Call,
  { id, kind }: Tournament,
  textFor: (title: string, result: Result) => string,
) {
  const results =
    await call.all<Result>`select distinct on (player) player, rank, due::text as due, greatest(0, -at_home)::text as back
    from tournament_entries where tournament = ${id} and player is not null order by player, outcome = 'in' desc`;
  const about = `tournament ${id}`;
  for (const result of results) {
    const text = `🏆 ${textFor(titles[kind] ?? 'tournament', result)}`;
    await inform(call, [result.player], { about, text, screen: 'tourney' });
  }
}
