/** Players enter a tournament by paying into its pot. */
import { randomBytes } from 'node:crypto';
import { type Hex, parseEther } from 'viem';
import { TournamentsAbi } from '../../../../contracts/abi.ts';
import { entriesClose, potRules, type TourneyIntent } from '../../../../records/contests/tournaments.ts';
import { DAY } from '../../../../records/time.ts';
import type { PayClaim } from '../../../../records/wallet/payments.ts';
import type { PublicSettings } from '../../../../settings.ts';
import { coinPrices } from '../../../city/coin-prices.ts';
import { ownersShare, rentsOf } from '../../../city/coins/rents.ts';
import { recordAction } from '../../../city/earning/doings.ts';
import { empireOf } from '../../../city/empire.ts';
import { fightersMissing } from '../../../city/neighbours/clans/clan-life.ts';
import { itemsIn, parkOf, playedInTill } from '../../../city/park/parks.ts';
import {
  type Call,
  edge,
  int,
  need,
  optional,
  type Player,
  proc,
  type Reading,
  type ServerContext,
  text,
} from '../../../define.ts';
import { onChain } from '../../../on-chain.ts';
import { mondayOf, type Tournament } from './scoring.ts';

/** Players who start again within this time are asked for the same amount. */
const QUOTE_TTL_MS = 1_800_000;
/** The largest `int` of the database, and so the highest possible tournament. */
const MAX_TOURNAMENT = 2n ** 31n - 1n;

/** The fee in whole $KORL. */
export async function feeOf(call: Reading, settings: PublicSettings, dollars: number) {
  const { korl } = await coinPrices(call, settings);
  return Math.ceil(dollars / korl);
}

function tournamentBy(call: Reading, id: number) {
  return call.one<Tournament>`select id, kind, week::text as week, fee_usd::float as fee_usd, status
    from tournaments where id = ${id}`;
}

function entryOf(call: Reading, player: string, tournament: number) {
  return call.one`select wallet from tournament_entries
    where player = ${player} and tournament = ${tournament} and outcome = 'in'`;
}

/** Players who join a clan on the last day can only enter with it next week. Otherwise, they could pick the winner. */
function needClan({ clan, clan_since }: Player, tournament: Tournament) {
  need(clan, 'no_clan');
  const lastDay = entriesClose(mondayOf(tournament)).getTime() - DAY;
  need(Number(clan_since) < lastDay, 'clan_late');
}

/** Returns what to pay for an entry. The page asks again with the agreed reference right before the payment. */
export const tourney_intent = proc(
  { p_tid: int, p_ref: optional(text) },
  async (call, { p_tid, p_ref: agreed }, settings): Promise<TourneyIntent> => {
    const me = await call.me();
    need(settings.tournaments, 'tourney_not_live');
    const tournament = await tournamentBy(call, p_tid);
    need(tournament, 'bad_tourney');
    const { id, kind, fee_usd, status } = tournament;
    need(!(await entryOf(call, me.id, id)), 'already_in');
    need(status === 'open' && call.now < entriesClose(mondayOf(tournament)), 'entries_closed');
    if (kind === 'clan') {
      needClan(me, tournament);
      need(!(await fightersMissing(call, me.clan)), 'clan_too_small');
    }
    need(kind !== 'park' || (await itemsIn(call, me)).length, 'park_first');
    const fee = String(parseEther(String(await feeOf(call, settings, fee_usd))));
    const since = new Date(call.now.getTime() - QUOTE_TTL_MS);
    const begun = await call.one<{
      ref: string;
      wei: string;
    }>`select ref, wei::text as wei from tournament_intents
    where player = ${me.id} and tournament = ${id} and made_at > ${since}
      and (ref = ${agreed} or ${agreed}::text is null and wei <= ${fee}::numeric)
      and not exists (select from tournament_entries where ref = tournament_intents.ref)
    order by made_at desc limit 1`;
    const answer = { contract: settings.tournaments, tid: id };
    if (begun) return { ...answer, ...begun };
    need(!agreed, 'price_old');
    const ref = randomBytes(16).toString('hex');
    await call.insert('tournament_intents', [
      { ref, tournament: id, player: me.id, wei: fee, made_at: call.now },
    ]);
    return { ...answer, ref, wei: fee };
  },
);

interface Payment {
  tournament: number;
  wallet: string;
  ref: string;
  amount: bigint;
  at: Date;
}

/** Records each payment, even if the page was closed before it could report it. */
export const tournamentEntry = onChain('tournaments', TournamentsAbi, 'Entered', async (event, { chain }) => {
  const { ref, tournament, player, amount } = event.args;
  if (tournament > MAX_TOURNAMENT) return async () => 'bad_tourney';
  const { timestamp } = await chain.client.getBlock({ blockNumber: event.blockNumber });
  const paid: Payment = {
    tournament: Number(tournament),
    wallet: player.toLowerCase(),
    ref: ref.slice(2).toLowerCase(),
    amount,
    at: new Date(Number(timestamp) * 1000),
  };
  return (call, refusal) => (refusal ? recordRefund(call, paid, refusal) : enter(call, paid));
});

/** The part of the payment that stays in the pot, rounded as in the contract. */
function stakeOf({ amount }: Payment) {
  const part = (percent: number) => (amount * BigInt(percent)) / 100n;
  return amount - part(potRules.treasury) - part(potRules.burned);
}

async function enter(call: Call, paid: Payment) {
  const intent = await call.one<{ player: string; tournament: number; wei: string; made_at: Date }>`
    select player, tournament, wei::text as wei, made_at from tournament_intents where ref = ${paid.ref}`;
  need(intent, 'no_intent');
  need(intent.tournament === paid.tournament, 'wrong_tourney');
  const tournament = await tournamentBy(call, paid.tournament);
  need(tournament?.status === 'open', 'entries_closed');
  // Players who saw the price some minutes ago can still enter for it.
  const isInTime = paid.at.getTime() < intent.made_at.getTime() + 2 * QUOTE_TTL_MS;
  need(isInTime || paid.at < entriesClose(mondayOf(tournament)), 'entries_closed');
  need(paid.amount >= BigInt(intent.wei), 'underpaid');
  need(!(await entryOf(call, intent.player, paid.tournament)), 'already_in');
  const player = await call.one<Player>`select * from players where id = ${intent.player}`;
  need(player, 'no_intent');
  if (tournament.kind === 'clan') needClan(player, tournament);
  const empire = await empireOf(call, player);
  // Rent that was earned before the entry doesn't count.
  const park = await parkOf(call, player);
  const waiting =
    ownersShare((await rentsOf(call, player, empire)).businesses, 'played') +
    (park ? playedInTill(park, call.now) : 0);
  const { tournament: id, wallet, ref, at } = paid;
  const growth = { clan: player.clan, worth: empire.value, played: -waiting };
  const entry = {
    tournament: id,
    wallet,
    ref,
    at,
    player: player.id,
    outcome: 'in',
    stake: String(stakeOf(paid)),
  };
  await call.insert('tournament_entries', [{ ...entry, ...growth }]);
  await recordAction(call, player, 'enterTournament');
  return 'in';
}

/** Records a payment that doesn't count. The wallet gets its part of the pot back after the tournament. */
async function recordRefund(call: Call, paid: Payment, outcome: string) {
  const intent = await call.one<{
    player: string;
  }>`select player from tournament_intents where ref = ${paid.ref}`;
  const { tournament, wallet, ref, at } = paid;
  const stake = String(stakeOf(paid));
  const entry = { tournament, wallet, ref, at, outcome, stake, due: stake, player: intent?.player ?? null };
  await call.insert('tournament_entries', [entry]);
  return outcome;
}

/** Why a correct payment can still be refused. */
const TOO_LATE = new Set(['entries_closed', 'already_in', 'no_clan', 'clan_late']);

function answerFor(outcome: string): PayClaim {
  if (outcome === 'in') return { ok: true };
  return TOO_LATE.has(outcome) ? { late: true, reason: outcome } : { error: outcome };
}

/** Returns the result of an entry, by its transaction or reference. Only the chain decides it. */
export const bookEntry = edge({ tx: optional(text), ref: optional(text) }, async (context, { tx, ref }) => {
  const { chain } = context;
  const hash = tx && /^0x[\da-f]{64}$/i.test(tx) ? (tx as Hex) : null;
  const result = hash ? await chain.processTransaction(hash) : 'pending';
  const counted = result instanceof Map && result.get('tournamentEntry');
  if (counted) return answerFor(counted);
  let outcome = await outcomeOf(context, ref);
  if (!outcome && ref) {
    // The wallet may have replaced the transaction without telling the page.
    await chain.catchUp();
    outcome = await outcomeOf(context, ref);
  }
  if (outcome) return answerFor(outcome);
  return { error: result instanceof Map ? 'no_tourney_event' : result };
});

/** Of two payments for the same entry, returns the one that counts. */
async function outcomeOf({ atomic }: ServerContext, ref: string | null) {
  const entry = await atomic(
    (call) => call.one<{ outcome: string }>`select outcome from tournament_entries where ref = ${ref}
      order by outcome = 'in' desc limit 1`,
  );
  return entry?.outcome;
}
