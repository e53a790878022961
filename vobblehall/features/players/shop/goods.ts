import type { LookMe } from '../../../../records/players/name-styles.ts';
import type { XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { questions } from '../../../shared/questions.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { xLoad } from './korl-goods.ts';

const FRESH = 20_000;

/** What is sold for $KORL, and what the player owns and wears of it; null for guests, nothing before the first answer. */
interface Goods {
  worlds?: XWorldsRecord | undefined;
  look?: LookMe | null | undefined;
  failed?: boolean;
}

let known: Goods = {};
let askedAt = 0;
const newQuestion = questions();

/** All that was last read, at once. When it has changed meanwhile, the Shop is shown again. */
export function shopGoods() {
  if (Date.now() - askedAt > FRESH) void readShop();
  return known;
}

/** Reads it anew. What can't be read stays as it was. */
export async function readShop() {
  askedAt = Date.now();
  const { isLatest } = newQuestion();
  const [worlds, look] = await Promise.all([
    xLoad(true).catch(() => known.worlds),
    verified() ? rpc('empire_look_me').catch(() => known.look) : null,
  ]);
  // An older answer may come last.
  if (!isLatest()) return;
  const read = { worlds, look, failed: !worlds };
  if (!worlds) askedAt = 0;
  const isNews = JSON.stringify(read) !== JSON.stringify(known);
  known = read;
  if (isNews) refreshScreen('store');
}

export function keepGoodsUpToDate() {
  paidFor.after('Shop', readShop);
  onWho.after('Shop', () => {
    newQuestion();
    known = {};
    askedAt = 0;
  });
}
