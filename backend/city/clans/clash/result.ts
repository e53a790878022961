import { attackersNeeded, clashRules } from '../../../../records/clans/clash.ts';
import { DAY } from '../../../../records/time.ts';
import { clashParts } from '../../../content/clans/clan-clash.ts';
import type { Call, Player } from '../../../define.ts';
import { inCoins } from '../../economy/amounts.ts';
import { reward } from '../../economy/rewards.ts';
import { empireOf } from '../../empire.ts';
import { addNews } from '../../hall/news.ts';
import { inform } from '../../players/notices.ts';
import { logForClan } from '../news.ts';
import { type Clash, type Side, sidesOf } from './clashes.ts';
import { withdrawClashNotices } from './notices.ts';

/** Attacks count for this season and the last one. */
const ATTACK_RETENTION = 62 * DAY;

export function clashCoins(level: number) {
  const { win, win_hit, lose } = clashParts;
  return {
    win: reward('clanFights', level, win),
    win_hit: reward('clanFights', level, win_hit),
    lose: reward('clanFights', level, lose),
  };
}

/** More points only win if enough members have attacked. */
function winnerOf([first, second]: Side[]) {
  if (!first || !second || first.pts === second.pts) return;
  return first.in >= attackersNeeded(first, clashRules) ? first : undefined;
}

export async function endClash(call: Call, clash: Clash) {
  const sides = await sidesOf(call, clash);
  const winner = winnerOf(sides);
  await call.all`update clashes set is_over = true where id = ${clash.id}`;
  for (const side of sides) {
    const result = winner ? (side === winner ? 'won' : 'lost') : 'drawn';
    await call.all`update clash_sides set pts = ${side.pts}, result = ${result}
      where clash = ${clash.id} and clan = ${side.clan}`;
    const other = sides.find((each) => each !== side);
    const outcome = { won: 'Won the clash', lost: 'Lost the clash', drawn: 'No winner in the clash' }[result];
    await logForClan(
      call,
      side.clan,
      `${outcome} against [${other?.tag}]: ${side.pts} to ${other?.pts} points.`,
    );
    if (side === winner) await addNews(call, 'clash', { tag: side.tag, other: other?.tag ?? '' });
  }
  await payFighters(call, clash, winner);
  await notifyOfResult(call, clash, sides, winner);
  await call.all`delete from clan_attacks where fight = 'clash' and at < ${new Date(call.now.getTime() - ATTACK_RETENTION)}`;
}

/** Also pays members who have left the clan since. AI players get no coins. */
async function payFighters(call: Call, { id }: Clash, winner?: Side) {
  const fighters = await call.all<Player & { side: number; hits: number }>`select players.*, side, hits
    from players join (
      select player, clan as side, count(*)::int as hits from clan_attacks
      where fight = 'clash' and place = ${id} group by player, clan
    ) fought on player = id where account is not null and not is_bot order by id`;
  for (const fighter of fighters) {
    const { win, win_hit, lose } = clashCoins((await empireOf(call, fighter)).level);
    const coins = fighter.side === winner?.clan ? win + fighter.hits * win_hit : lose;
    await call.pay(fighter.id, coins, 'clan fight');
    await call.all`update clash_fighters set coins = ${coins} where clash = ${id} and player = ${fighter.id}`;
  }
}

/** Tells members who are still in the clan, or have got coins. */
async function notifyOfResult(call: Call, { id }: Clash, sides: Side[], winner?: Side) {
  const [one, other] = sides;
  if (!one || !other) return;
  await withdrawClashNotices(call, { clan: one.clan, other: other.clan });
  const fighters = await call.all<{ player: string; clan: number; coins: number }>`
    select player, clash_fighters.clan, coins from clash_fighters join players on id = player
    where clash = ${id} and account is not null and (coins > 0 or players.clan = clash_fighters.clan)`;
  for (const { player, clan, coins } of fighters) {
    const tag = (clan === one.clan ? other : one).tag;
    const result = !winner
      ? `⚔️ Nobody won the clash against [${tag}].`
      : winner.clan === clan
        ? `🏆 Your clan won the clash against [${tag}].`
        : `⚔️ Your clan lost the clash against [${tag}].`;
    const text = coins ? `${result} You got ${inCoins(coins)}.` : result;
    // A subject of its own, as the next challenge between these clans withdraws all other notices.
    await inform(call, [player], { about: `result of clash ${id}`, text, screen: 'clash' });
  }
}
