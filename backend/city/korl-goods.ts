/** Goods that players have bought for $KORL in the Shop. */
import { FIREWORKS_HOURS } from '../../records/players/name-styles.ts';
import { HOUR } from '../../records/time.ts';
import { MAX_BONUS } from '../../records/worlds/far-maps/korl-goods.ts';
import { korlGoods } from '../content/shops/korl-goods.ts';
import { type Call, need, type Player, type Reading, rentBonus } from '../define.ts';

/** Goods that stand on two lots are listed twice. */
export async function goodsOf(call: Reading, { id }: Player) {
  const goods = await call.all<{ code: string }>`select code, at from korl_goods where player = ${id}
    union all select code, at from far_places where owner = ${id} order by at, code`;
  return goods.map(({ code }) => code);
}

const bonuses = new Map(korlGoods.map(({ code, bonus_bp }) => [code, bonus_bp]));

/** The bonus on rents and map income, in basis points. `raw_bp` is the sum before the limit. */
export function bonusOf(codes: string[]) {
  const raw_bp = codes.reduce((sum, code) => sum + (bonuses.get(code) ?? 0), 0);
  return { bp: Math.min(MAX_BONUS, raw_bp), raw_bp };
}

/** The same bonus as a fraction. */
export async function korlBonus(call: Reading, player: Player) {
  return bonusOf(await goodsOf(call, player)).bp / 10_000;
}

export const boosterRent = rentBonus({ share: korlBonus, isBought: true });

/** Null if the player can light fireworks now, or has none. */
export async function nextFireworks(call: Reading, player: Player) {
  const show = await call.one<{ used_at: Date | null }>`select used_at from korl_goods
    where player = ${player.id} and code = 'fireworks'`;
  const next = (show?.used_at?.getTime() ?? 0) + FIREWORKS_HOURS * HOUR;
  return next > call.now.getTime() ? new Date(next) : null;
}

/** Only records the time. The caller shows the fireworks to the others. */
export async function useFireworks(call: Call, player: Player) {
  need(!(await nextFireworks(call, player)), 'fx_wait');
  const show = await call.one`update korl_goods set used_at = ${call.now}
    where player = ${player.id} and code = 'fireworks' returning code`;
  need(show, 'not_owned');
}
