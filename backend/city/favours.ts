/** Every deal between players asks here for both sides, so that spare accounts feed nobody. */
import { type Call, type Player, type Reading, Refused } from '../define.ts';
import { type Dealer, fade, mayAgree } from './economy/deals.ts';
import { empireOf } from './empire.ts';

/** What a deal brings one of the players. */
export interface Side {
  player: Player;
  /** What they get less what they give, before the city's part. Things count what the city would ask this player. */
  gain: number;
}

interface Noted {
  favours: number;
  at: Date | null;
  isNeighbour: boolean;
}

/** Neighbours keep to prices of their own and are nobody's spare accounts: nothing is noted of them. */
async function dealerOf(call: Reading, player: Player): Promise<Dealer | null> {
  const record = await call.one<Noted>`select coalesce(amount, 0) as favours, favours.at,
      account is null and device is null as "isNeighbour"
    from players left join favours on player = players.id where players.id = ${player.id}`;
  if (!record || record.isNeighbour) return null;
  const { level } = await empireOf(call, player);
  const minutes = (call.now.getTime() - (record.at ?? call.now).getTime()) / 60_000;
  return { level, earned: player.earned, favours: Math.round(fade(record.favours, minutes, level)) };
}

/** Refuses a deal by which a player gives or gets too much. The first side is the one who is told. */
export async function needAgreement(call: Reading, ...sides: Side[]) {
  for (const [index, { player, gain }] of sides.entries()) {
    const dealer = await dealerOf(call, player);
    if (!dealer || mayAgree(dealer, gain)) continue;
    throw new Refused(`${index ? 'other_' : ''}${gain > 0 ? 'gets' : 'gives'}_too_much`);
  }
}

/** Notes what a deal has brought, also one that nobody may refuse, such as a loan that is paid back. */
export async function noteFavours(call: Call, ...sides: Side[]) {
  for (const { player, gain } of sides) {
    const dealer = gain ? await dealerOf(call, player) : null;
    if (!dealer) continue;
    await call.all`insert into favours values (${player.id}, ${dealer.favours + Math.round(gain)}, ${call.now})
      on conflict (player) do update set amount = excluded.amount, at = excluded.at`;
  }
}

/** Asks both sides of a deal and notes it. Ask before anything changes hands, as a player's level counts. */
export async function agree(call: Call, me: Side, other: Side) {
  await needAgreement(call, me, other);
  await noteFavours(call, me, other);
}
