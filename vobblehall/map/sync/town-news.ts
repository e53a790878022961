import { slot } from '../../core/slot.ts';
import { questions } from '../../shared/questions.ts';
import { ZEZO } from '../state.ts';
import { TOWN, V3 } from '../town.ts';
import { zezoLoad } from './loading.ts';

const FRESH = 25_000;

const newQuestion = questions();
let known = '';

/** What the town talks about has been read. */
export const townRead = slot(() => {});

/** It has changed since the last time: screens that tell of it are built again. */
export const townChanged = slot(() => {});

/** Reads what the town shares besides its map, unless that was just done or `force` insists. It never fails. */
export async function v3Load(force = false) {
  if (Date.now() - V3.at < FRESH && !force) return;
  V3.at = Date.now();
  const { isNews } = newQuestion();
  const read = await readTown();
  if (!isNews()) return;
  Object.assign(V3, read);
  townRead();
  const now = JSON.stringify(read);
  if (now !== known && ZEZO.ready) townChanged();
  known = now;
}

async function readTown() {
  const parts = Object.entries(TOWN).map(async ([name, read]) => {
    const part = await read().catch(() => V3[name as keyof typeof V3]);
    return [name, part];
  });
  return Object.fromEntries(await Promise.all(parts));
}

/** The row of a view that has one at most. */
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
