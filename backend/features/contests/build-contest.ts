/** Every week, the works with the most votes win coins. */
import {
  CONTEST_VOTES,
  type ContestEntry,
  type ContestWeek,
  contestPrizes,
} from '../../../records/contests/build-contest.ts';
import { WEEK } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { pictureAt } from '../../city/furnishing/nft-studio/editions.ts';
import { addNews } from '../../city/hall/news.ts';
import {
  bringsCoins,
  countingHelp,
  type Help,
  isEstablished,
  winnersAmong,
} from '../../city/hall/persons.ts';
import { type Closing, resultsShownUntil } from '../../city/hall/week.ts';
import { informEach } from '../../city/players/notices.ts';
import { contestThemes } from '../../content/town/contest-themes.ts';
import { prizes } from '../../content/town/prizes.ts';
import { bool, type Call, int, ledger, need, type Player, proc, type Reading, reads } from '../../define.ts';
import { placeName } from './closing-bell.ts';

export const contestCoins = ledger({ 'build contest': { income: 'rent' } });

function themeOf(monday: Date) {
  const began = Date.UTC(monday.getUTCFullYear(), 0, 1);
  const place = Math.floor((monday.getTime() - began) / WEEK);
  return contestThemes[Math.min(place, contestThemes.length - 1)] ?? { i: '', t: '' };
}

interface Entry extends Pick<ContestEntry, 'kind' | 'data'> {
  id: number;
  player: string;
  maker: string;
  handle: string;
  /** The name of the work's maker. */
  by: string;
  name: string;
  picture: string;
  votes: number;
  isNeighbour: boolean;
}

/** The entries of a week, best first. With equal votes, the earlier one is ahead. */
function entriesOf(call: Reading, monday: Date) {
  return call.all<Entry>`select entries.id, player, creator as maker,
      players.handle, makers.handle as by, entries.name, entries.picture, kind, coalesce(entries.card, creations.card) as data,
      (select count(*) from contest_votes where entry = entries.id and is_on and counts) as votes,
      players.is_neighbour as "isNeighbour"
    from contest_entries entries join players on players.id = player
      join creations on creations.id = work join players makers on makers.id = creator
    where week = ${dateOf(monday)} order by votes desc, entered_at, entries.id`;
}

async function votesOf(call: Reading, { id }: Player) {
  const votes = await call.all<{ entry: number }>`select entry
    from contest_votes join contest_entries on contest_entries.id = entry
    where contest_votes.player = ${id} and is_on and week = ${dateOf(startOfWeek(call.now))}`;
  return votes.map(({ entry }) => entry);
}

export const empire_contest = reads({}, async (call): Promise<ContestWeek> => {
  const me = await call.signedInPlayer();
  const monday = startOfWeek(call.now);
  const votes = me ? await votesOf(call, me) : [];
  const entries = await entriesOf(call, monday);
  return {
    theme: themeOf(monday),
    ends: new Date(monday.getTime() + WEEK).toISOString(),
    votes_left: CONTEST_VOTES - votes.length,
    counts: me ? await isEstablished(call, me) : null,
    entries: entries.map(({ id, name, kind, data, by, votes: count, picture, player }) => ({
      id,
      name,
      kind,
      data,
      by,
      votes: count,
      thumb: pictureAt(picture),
      mine: player === me?.id,
      voted: votes.includes(id),
    })),
    last: await lastWeek(call),
  };
});

/** The last week that was closed. Its theme depends on when the week before it ended. */
async function lastWeek(call: Reading): Promise<ContestWeek['last']> {
  const top = await call.all<{ name: string; by: string; votes: number }>`select name, handle as by, votes
    from contest_winners join players on players.id = maker
    where week = (select max(number) from weeks) order by rank`;
  const week = await call.one<{
    began: Date;
  }>`select ended_at as began from weeks order by number desc offset 1 limit 1`;
  return week && top.length ? { theme: themeOf(week.began), top } : null;
}

export const empire_contest_vote = proc({ p_entry: int, p_on: bool }, async (call, { p_entry, p_on }) => {
  const me = await call.me();
  const entry = await call.one<{ player: string }>`select player from contest_entries
    where id = ${p_entry} and week = ${dateOf(startOfWeek(call.now))}`;
  need(entry, 'entry_gone');
  need(entry.player !== me.id, 'own_entry');
  const votes = await votesOf(call, me);
  need(!p_on || votes.includes(p_entry) || votes.length < CONTEST_VOTES, 'no_votes');
  const counts = await bringsCoins(call, me, { id: entry.player });
  const isNew = await call.one`insert into contest_votes values (${p_entry}, ${me.id}, ${p_on}, ${counts})
    on conflict do nothing returning entry`;
  await call.all`update contest_votes set is_on = ${p_on}, counts = ${counts} where entry = ${p_entry} and player = ${me.id}`;
  if (isNew && p_on) await recordAction(call, me, 'vote');
  return true;
});

interface Work {
  id: number;
  name: string;
  picture: string;
  card: object;
}

/** A work that the player can enter: one of their drafts, or a token in their wallet. */
async function workOf(call: Reading, me: Player, id: number) {
  const work = await call.one<Work>`select id, name, picture, card from creations where id = ${id} and (
      (creator = ${me.id} and token is null and deleted_at is null)
      or exists (select from tokens join wallets on address = holder
        where contract = 'creations' and tokens.token = creations.token and player = ${me.id}))`;
  need(work, 'cr_gone');
  return work;
}

/** Enters a work. It replaces the player's previous entry. */
export const empire_contest_enter = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const work = await workOf(call, me, p_id);
  const { id, name, picture, card } = work;
  const week = dateOf(startOfWeek(call.now));
  const others = await call.one`select id from contest_entries
    where week = ${week} and work = ${id} and player <> ${me.id}`;
  need(!others, 'entered_already');
  await removeEntry(call, me, week, work);
  await call.all`insert into contest_entries (week, player, work, name, picture, card, entered_at)
    values (${week}, ${me.id}, ${id}, ${name}, ${picture}, ${card}, ${call.now}) on conflict do nothing`;
  return true;
});

/** Removes the previous entry with its votes, unless it is the same, unchanged work. */
function removeEntry(call: Call, me: Player, week: string, { id, name, picture }: Work) {
  return call.all`delete from contest_entries where week = ${week} and player = ${me.id}
    and (work, name, picture) <> (${id}, ${name}, ${picture})`;
}

/** Votes of newcomers count once they have played for a while. */
async function recountVotes(call: Call) {
  const votes = await call.all<Help & { entry: number }>`select contest_votes.player as helper, entry,
      contest_entries.player from contest_votes join contest_entries on contest_entries.id = entry where is_on`;
  const counting = await countingHelp(call, votes);
  const voters = counting.map(({ helper }) => helper);
  const entries = counting.map(({ entry }) => entry);
  await call.all`update contest_votes set counts = not counts where counts <> (
    (player, entry) in (select * from unnest(${voters}::text[], ${entries}::int[])))`;
}

export const honourBuilders: Closing = async (call, { number: week, began, ended }) => {
  await recountVotes(call);
  const entries = (await entriesOf(call, began)).filter(({ isNeighbour }) => !isNeighbour);
  const voted = entries.filter(({ votes }) => votes);
  const best = await winnersAmong(call, voted, contestPrizes.length);
  const news = [];
  const until = resultsShownUntil(ended);
  for (const [index, { player, maker, name, votes }] of best.entries()) {
    const prize = contestPrizes[index] ?? 0;
    await call.insert('contest_winners', [{ week, rank: index + 1, player, maker, name, votes, prize }]);
    await call.pay(player, prize, 'build contest');
    const letter = prizes.contest.letter
      .replace('{design}', () => name)
      .replace('{place}', placeName(index + 1))
      .replace('{prize}', `${prize.toLocaleString('en-US')} coins`);
    news.push({ player, text: `🏆 ${letter}` });
  }
  for (const { player, name, votes } of entries) {
    if (best.some((winner) => winner.player === player)) continue;
    const text = `🏆 "${name}" got ${votes} ${votes === 1 ? 'vote' : 'votes'} last week`;
    news.push({ player, text, until });
  }
  await informEach(
    call,
    news.map((one) => ({ ...one, about: `build contest ${week}`, screen: 'contest' })),
  );
  const [first] = best;
  if (first) await addNews(call, 'contest', { player: first.handle, design: first.name });
  await call.all`delete from contest_entries where week <= ${dateOf(began)}`;
};
