import type { Bag, Company, Etf, VentureKind } from '../../../../records/trading/create.ts';
import { get } from '../../../core/backend.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { showFailure } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { nameParameter, readDesk } from '../desk/account.ts';
import { ipoUi } from './companies.ts';
import { etfUi } from './etfs.ts';
import { CX, me } from './state.ts';

/** The number of popular rows to load, and of new ones in addition. */
const LIMITS = { known: 300, newest: 60 };

const newRequest = requestOrder();

export async function cxMarket() {
  const { isLatest } = newRequest();
  const name = me();
  const found = await read(name).catch(() => null);
  // Another player may have signed in meanwhile, or a newer request may have been sent.
  if (name !== me() || !isLatest()) return;
  if (!found) return ['etflist', 'ipolist'].forEach(failed);
  [CX.etf, CX.ipo, CX.bags] = found;
  CX.isRead = true;
  etfUi();
  ipoUi();
}

async function read(name: ReturnType<typeof me>) {
  const [etfs, companies, bags] = await Promise.all([
    listed<Etf>('etf_market'),
    listed<Company>('ipo_market'),
    name ? get<Bag[]>(`cx_holdings?select=*&handle_key=eq.${nameParameter(name)}&order=value.desc`) : [],
    readDesk(),
  ]);
  // Includes the selected one, as a new launch has no holders yet.
  const own = (kind: VentureKind, chosen: number | null) => [
    ...bags.flatMap((bag) => (bag.kind === kind ? bag.ref_id : [])),
    ...(chosen ? [chosen] : []),
  ];
  return Promise.all([
    withOwnRows('etf_market', 'id', etfs, own('etf', CX.selE)),
    withOwnRows('ipo_market', 'id', companies, own('ipo', CX.selI)),
    bags,
  ]);
}

/** Lists are sorted by popularity. In a busy city they end before the new entries, so these are loaded separately. */
async function listed<Row extends { id: number }>(view: string) {
  const rows = await get<Row[]>(`${view}?select=*&limit=${LIMITS.known}`);
  if (rows.length < LIMITS.known) return rows;
  const newest = await get<Row[]>(`${view}?select=*&order=id.desc&limit=${LIMITS.newest}`);
  const popularIds = new Set(rows.map(({ id }) => id));
  return [...rows, ...newest.filter(({ id }) => !popularIds.has(id))];
}

function failed(id: string) {
  const box = el('div', 'cbox');
  showFailure(box, "Can't be reached right now.", cxMarket);
  $(id)?.replaceChildren(box);
}
