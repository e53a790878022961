import { slot } from '../../core/slot.ts';
import { requestOrder } from '../../shared/request-order.ts';
import { ZEZO } from '../state.ts';
import { TOWN, V3 } from '../town.ts';
import { zezoLoad } from './loading.ts';

const MAX_AGE_MS = 25_000;

const newRequest = requestOrder();
let lastState = '';

/** Runs when city details were loaded. */
export const townRead = slot(() => {});

/** Runs when city details have changed, to rebuild screens that show them. */
export const townChanged = slot(() => {});

/** Loads city details, unless that was just done. Never fails. */
export async function v3Load(force = false) {
  if (Date.now() - V3.at < MAX_AGE_MS && !force) return;
  V3.at = Date.now();
  const { isNewest } = newRequest();
  const read = await readTown();
  if (!isNewest()) return;
  Object.assign(V3, read);
  townRead();
  const now = JSON.stringify(read);
  if (now !== lastState && ZEZO.ready) townChanged();
  lastState = now;
}

async function readTown() {
  const parts = Object.entries(TOWN).map(async ([name, read]) => {
    const part = await read().catch(() => V3[name as keyof typeof V3]);
    return [name, part];
  });
  return Object.fromEntries(await Promise.all(parts));
}

export function firstRow<Row>([row]: Row[]) {
  return row ?? null;
}

export function install() {
  zezoLoad.wrap('town news', (load) => (force) => {
    const loading = load(force);
    void v3Load(force);
    return loading;
  });
}
