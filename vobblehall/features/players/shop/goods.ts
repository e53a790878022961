import type { LookMe } from '../../../../records/players/name-styles.ts';
import type { XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho, verified } from '../../../core/player.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { xLoad } from './korl-goods.ts';

const MAX_AGE_MS = 20_000;

/** `look` is what the player owns and wears: undefined before the first answer, and null for guests. */
interface Goods {
  worlds?: XWorldsRecord | undefined;
  look?: LookMe | null | undefined;
  failed?: boolean;
}

let cached: Goods = {};
let askedAt = 0;
const newRequest = requestOrder();

/** Returns the last answer. Reloads an old one, and rebuilds the Shop after a change. */
export function shopGoods() {
  if (Date.now() - askedAt > MAX_AGE_MS) void readShop();
  return cached;
}

/** Reloads everything, and keeps what can't be read. */
export async function readShop() {
  askedAt = Date.now();
  const { isLatest } = newRequest();
  const [worlds, look] = await Promise.all([
    xLoad(true).catch(() => cached.worlds),
    verified() ? rpc('empire_look_me').catch(() => cached.look) : null,
  ]);
  // Ignores answers that arrive out of order.
  if (!isLatest()) return;
  const read = { worlds, look, failed: !worlds };
  if (!worlds) askedAt = 0;
  const isNews = JSON.stringify(read) !== JSON.stringify(cached);
  cached = read;
  if (isNews) refreshScreen('store');
}

export function reloadGoodsOnChange() {
  paidFor.after('Shop', readShop);
  onWho.after('Shop', () => {
    newRequest();
    cached = {};
    askedAt = 0;
  });
}
