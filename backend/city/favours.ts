/** Every deal between players asks here for both sides, so that spare accounts feed nobody. */
import { type Call, type Player, type Reading, Refused } from '../define.ts';
import { type Dealer, fade, mayAgree } from './economy/markets/deals.ts';
import { empireOf } from './empire.ts';

/** What a deal brings one of the players. */
export interface Side {
  player: Player;
  /** What they get less what they give, before the city's part. Things count what the city would ask this player. */
  gain: number;
}

interface Noted {
  earned: number;
  favours: number;
  at: Date | null;
  isNeighbour: boolean;
}

interface Asked extends Side {
  dealer: Dealer;
}

/**
 * Whose limits a deal touches. Neighbours have none: they keep to fair prices, and are nobody's spare accounts. So
 * paying them too much is no gift, but what they give counts.
 */
async function askedOf(call: Reading, sides: Side[]) {
  const asked: Asked[] = [];
  for (const side of sides) {
    const noted = await call.one<Noted>`select earned, coalesce(amount, 0) as favours, favours.at,
        account is null and device is null as "isNeighbour"
      from players left join favours on player = players.id where players.id = ${side.player.id}`;
    if (!noted || noted.isNeighbour) continue;
    const { level } = await empireOf(call, side.player);
    const minutes = (call.now.getTime() - (noted.at ?? call.now).getTime()) / 60_000;
    const favours = Math.round(fade(noted.favours, minutes, level));
    asked.push({ ...side, dealer: { level, earned: noted.earned, favours } });
  }
  return asked.length === sides.length ? asked : asked.filter(({ gain }) => gain > 0);
}

/** Why a player may not agree to a deal, if there is a reason. The first side is the one who is told. */
export async function whyNotAgree(call: Reading, ...sides: Side[]) {
  const against = (await askedOf(call, sides)).find(({ dealer, gain }) => !mayAgree(dealer, gain));
  if (!against) return null;
  return `${against.player === sides[0]?.player ? '' : 'other_'}${against.gain > 0 ? 'gets' : 'gives'}_too_much`;
}

/** Notes what a deal has brought, also one that nobody may refuse, such as a loan that is paid back. */
export async function noteFavours(call: Call, ...sides: Side[]) {
  for (const { player, gain, dealer } of await askedOf(call, sides))
    await setFavours(call, player, dealer.favours + Math.round(gain));
}

/** Takes back what was noted of a deal that has come to nothing. */
export async function forgetFavours(call: Call, ...sides: Side[]) {
  for (const { player, gain, dealer } of await askedOf(call, sides))
    await setFavours(call, player, dealer.favours - Math.round(gain));
}

function setFavours(call: Call, { id }: Player, amount: number) {
  return call.all`insert into favours values (${id}, ${amount}, ${call.now})
    on conflict (player) do update set amount = excluded.amount, at = excluded.at`;
}

/** Asks both sides of a deal and notes it. Ask before anything changes hands, as a player's level counts. */
export async function agree(call: Call, me: Side, other: Side) {
  const refusal = await whyNotAgree(call, me, other);
  if (refusal) throw new Refused(refusal);
  await noteFavours(call, me, other);
}

/**
 * What a sale brings both sides, by what the thing counts for each. $KORL counts as if it were burned, and whoever asks
 * for much of it takes no coins from anybody.
 */
export function saleSides(
  buyer: { player: Player; worth: number },
  seller: { player: Player; worth: number },
  paid: number,
  isKorl: boolean,
): [buyer: Side, seller: Side] {
  const [got, given] = [buyer.worth - paid, paid - seller.worth];
  return [
    { player: buyer.player, gain: isKorl ? Math.max(0, got) : got },
    { player: seller.player, gain: isKorl ? Math.min(0, given) : given },
  ];
}
