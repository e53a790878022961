import {
  type KorlItem,
  MAX_BONUS,
  type XWorldsRecord,
} from '../../../../records/worlds/far-maps/korl-goods.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { slot } from '../../../core/slot.ts';

const MAX_AGE_MS = 20_000;

/** The goods for $KORL, and their owners on the far maps. */
export const XM = createAnswerCache<XWorldsRecord>();

const readGoods = cachedReader(XM, () => rpc('empire_x_all'), MAX_AGE_MS, {
  follows: ['far_maps'],
  maxAge: 15 * MAX_AGE_MS,
});

/** Runs when the owners have changed. */
export const goodsChanged = slot(() => {});

let lastShown = '';

export async function xLoad(force = false) {
  const isFirst = !XM.d;
  const goods = await readGoods(force);
  const { own, rides, me } = goods;
  const now = JSON.stringify([own, rides, me]);
  const isNews = isFirst || now !== lastShown;
  lastShown = now;
  if (isNews) goodsChanged();
  return goods;
}

export function xCat(code: string) {
  return XM.d?.cat.find((item) => item.code === code);
}

export function xHave(code: string) {
  return Boolean(XM.d?.me.codes.includes(code));
}

/** Formats basis points as a percentage. */
export function xPct(bp: number) {
  return `${bp / 100}%`;
}

/** Returns what another item would add to the player's bonus, in basis points. The sum is limited. */
export function xAdds({ bonus_bp }: Pick<KorlItem, 'bonus_bp'>) {
  return Math.min(bonus_bp, MAX_BONUS - (XM.d?.me.bp ?? 0));
}
