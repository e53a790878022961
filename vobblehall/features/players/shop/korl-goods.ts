import type { XWorldsRecord } from '../../../../records/wallet/korl-goods.ts';
import { rpc } from '../../../core/backend.ts';
import { noAnswer, readerOf } from '../../../core/last-answer.ts';

const FRESH = 20_000;

/** What the city sells for $KORL, and who owns what of it on the far maps. */
export const XM = noAnswer<XWorldsRecord>();

export const xLoad = readerOf(XM, () => rpc('empire_x_all'), FRESH, {
  follows: ['far_maps'],
  lasts: 15 * FRESH,
});

export function xCat(code: string) {
  return XM.d?.cat.find((item) => item.code === code);
}

export function xHave(code: string) {
  return Boolean(XM.d?.me.codes.includes(code));
}

/** Hundredths of a percent as a percentage, with as many digits as it needs. */
export function xPct(bp: number) {
  return `${bp / 100}%`;
}
