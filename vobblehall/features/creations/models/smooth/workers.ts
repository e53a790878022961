/*
 * Spreads requests for rows over a small pool of web workers. `order` queues them, and `dispatch`
 * hands them out while there is room; each answer or error frees a place and dispatches again.
 */
import type { RowsRequest } from './rows.module.ts';
import type { Rows } from './rows.ts';

const FILE = '/vobblehall/features/creations/models/smooth/rows.module.js';
/** Leaves one core to the page. */
const MAX_WORKERS = Math.max(1, Math.min(4, (navigator.hardwareConcurrency || 2) - 1));

export interface Order {
  wanted: RowsRequest;
  /** Whether it can wait. Pictures for the map leave some workers to the studio. */
  isCalm: boolean;
  done(rows: Rows): void;
  failed(): void;
}

interface DrawWorker {
  worker: Worker;
  order?: Order | undefined;
}

const workers: DrawWorker[] = [];
let queue: Order[] = [];

/** Draws rows in web workers, several at once. */
export function order(orders: readonly Order[]) {
  queue.push(...orders);
  // The sort is stable, so requests of the same urgency keep their order. As calm ones come last,
  // `dispatch` can stop at the first that has no room.
  queue.sort((one, other) => Number(one.isCalm) - Number(other.isCalm));
  dispatch();
}

/**
 * Requests already with a worker still finish and call back, so callers have to ignore late
 * answers.
 */
export function cancelOrders(job: number) {
  queue = queue.filter(({ wanted }) => wanted.job !== job);
}

function dispatch() {
  for (let next = queue[0]; next && hasRoom(next); next = queue[0]) {
    queue.shift();
    const drawer = workers.find(({ order }) => !order) ?? startWorker();
    drawer.order = next;
    drawer.worker.postMessage(next.wanted);
  }
}

function hasRoom({ isCalm }: Order) {
  const busy = workers.filter(({ order }) => order).length;
  // Rounding up lets calm orders run even with a single worker.
  return busy < (isCalm ? Math.ceil(MAX_WORKERS / 2) : MAX_WORKERS);
}

function startWorker() {
  const drawer: DrawWorker = { worker: new Worker(FILE, { type: 'module' }) };
  const end = (tell: (order: Order) => void) => {
    const { order } = drawer;
    // Cleared before the callback, so that an order placed from there finds this worker idle.
    drawer.order = undefined;
    if (order) tell(order);
    dispatch();
  };
  drawer.worker.onmessage = ({ data }: MessageEvent<Rows>) => end(({ done }) => done(data));
  drawer.worker.onerror = () => {
    // Removed first, or `dispatch` would pick the broken worker again.
    workers.splice(workers.indexOf(drawer), 1);
    end(({ failed }) => failed());
  };
  workers.push(drawer);
  return drawer;
}
