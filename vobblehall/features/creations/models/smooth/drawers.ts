/*
 * Spreads the rows of pictures over a pool of web workers that grows on demand up to MOST. Orders
 * queue in `waiting`, goOn hands them to idle workers, and an answer or error frees its worker,
 * tells the order and calls goOn again.
 */
import type { Wanted } from './rows.module.ts';
import type { Rows } from './rows.ts';

const FILE = '/vobblehall/features/creations/models/smooth/rows.module.js';
/** Leaves one core to the page. */
const MOST = Math.max(1, Math.min(4, (navigator.hardwareConcurrency || 2) - 1));

export interface Order {
  wanted: Wanted;
  /** Whether it can wait. Pictures for the map leave some workers to the studio. */
  isCalm: boolean;
  done(rows: Rows): void;
  failed(): void;
}

interface Drawer {
  worker: Worker;
  order?: Order | undefined;
}

const drawers: Drawer[] = [];
let waiting: Order[] = [];

/** Draws rows in web workers, several at once. */
export function order(orders: readonly Order[]) {
  waiting.push(...orders);
  // The sort is stable, so each group keeps its order of arrival. goOn relies on urgent orders
  // being in front: when it refuses a calm one, no urgent one waits behind it.
  waiting.sort((one, other) => Number(one.isCalm) - Number(other.isCalm));
  goOn();
}

/**
 * Orders that a worker has already received run on and still report back.
 */
export function cancelOrders(job: number) {
  waiting = waiting.filter(({ wanted }) => wanted.job !== job);
}

function goOn() {
  for (let next = waiting[0]; next && hasRoom(next); next = waiting[0]) {
    waiting.shift();
    const drawer = drawers.find(({ order }) => !order) ?? hire();
    drawer.order = next;
    drawer.worker.postMessage(next.wanted);
  }
}

function hasRoom({ isCalm }: Order) {
  // With MOST = 3, calm orders start only while fewer than two workers are busy.
  const busy = drawers.filter(({ order }) => order).length;
  return busy < (isCalm ? Math.ceil(MOST / 2) : MOST);
}

function hire() {
  const drawer: Drawer = { worker: new Worker(FILE, { type: 'module' }) };
  const end = (tell: (order: Order) => void) => {
    const { order } = drawer;
    drawer.order = undefined;
    if (order) tell(order);
    goOn();
  };
  drawer.worker.onmessage = ({ data }: MessageEvent<Rows>) => end(({ done }) => done(data));
  drawer.worker.onerror = () => {
    drawers.splice(drawers.indexOf(drawer), 1);
    end(({ failed }) => failed());
  };
  drawers.push(drawer);
  return drawer;
}
