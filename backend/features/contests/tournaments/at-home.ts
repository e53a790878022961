import { parseEther } from 'viem';
import { MAX_WON_AT_HOME } from '../../../../records/contests/tournaments.ts';
import { housematesAmong } from '../../../city/hall/homes.ts';
import type { Reading } from '../../../define.ts';
import type { Entry } from './scoring.ts';

const KORL = parseEther('1');
const MAX_HOME_WINS = BigInt(MAX_WON_AT_HOME) * KORL;

/**
 * Limits what a player can win from others in the same home, as one person could let spare accounts lose. Updates
 * `prizes`, and returns each wallet's gains within the home. Refunds are negative.
 */
export async function limitHomeWins(call: Reading, entries: Entry[], prizes: Map<string, bigint>) {
  const gainOf = ({ wallet, stake }: Entry) => (prizes.get(wallet) ?? 0n) - BigInt(stake);
  const won = new Map(entries.map((entry) => [entry, gainOf(entry)]));
  const all = [...won.values()].reduce((sum, korl) => (korl > 0n ? sum + korl : sum), 0n);
  const losers = entries.filter((entry) => gainOf(entry) < 0n);
  const atHome = new Map<string, bigint>();
  const add = (to: Map<string, bigint>, { wallet }: Entry, korl: bigint) =>
    to.set(wallet, (to.get(wallet) ?? 0n) + korl);
  for (const [winner, korl] of won) {
    if (korl <= 0n) continue;
    const players = losers.map(({ player }) => player);
    const home = await housematesAmong(call, { id: winner.player }, players);
    const losses = losers
      .filter(({ player }) => home.has(player))
      .map((loser) => ({ loser, part: (-(won.get(loser) ?? 0n) * korl) / all }));
    const total = losses.reduce((sum, { part }) => sum + part, 0n);
    if (!total) continue;
    const before = await call.one<{ korl: string }>`select coalesce(sum(at_home), 0)::text as korl
      from tournament_entries where player = ${winner.player} and at_home > 0`;
    const room = MAX_HOME_WINS - BigInt(before?.korl ?? 0);
    const most = room > 0n ? room : 0n;
    const refund = total > most ? total - most : 0n;
    add(atHome, winner, total);
    for (const { loser, part } of refund ? losses : []) {
      const whole = ((part * refund) / total / KORL + 1n) * KORL;
      const returned = whole < part ? whole : part;
      for (const korls of [prizes, atHome]) add(korls, winner, -returned);
      add(prizes, loser, returned);
      add(atHome, loser, -returned);
    }
  }
  return atHome;
}
