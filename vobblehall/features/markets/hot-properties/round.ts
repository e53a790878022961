import type { HotInfo } from '../../../../records/markets/hot-properties.ts';
import { rpc } from '../../../core/backend.ts';
import { onWho } from '../../../core/player.ts';
import { everySecond as eachSecond } from '../../../panel/each-second.ts';
import { requestOrder } from '../../../shared/request-order.ts';

interface Hot {
  info?: HotInfo | undefined;
  /** When the answer arrived, and how far the server's clock is ahead, in milliseconds. */
  at: number;
  skew: number;
  tab: 'props' | 'feed' | 'leaders' | 'mine';
  /** The spot and price whose button was pressed once. A second press buys it. */
  arm?: string | undefined;
}

export const HOT: Hot = { at: 0, skew: 0, tab: 'props' };

const MAX_AGE_MS = 12_000;

const newRequest = requestOrder();
let asking: Promise<HotInfo> | undefined;

/** Returns the last answer if it is fresh, or else a new one. Rejects if the request fails. */
export async function hotLoad(force = false) {
  if (!force && HOT.info && Date.now() - HOT.at < MAX_AGE_MS) return HOT.info;
  if (force || !asking) {
    const request = read();
    asking = request;
    const end = () => {
      if (asking === request) asking = undefined;
    };
    request.then(end, end);
  }
  return asking;
}

async function read() {
  const { isLatest } = newRequest();
  const info = await rpc('empire_hot_info');
  // Ignores answers that arrive out of order.
  if (isLatest()) Object.assign(HOT, { info, at: Date.now(), skew: Date.parse(info.now) - Date.now() });
  return info;
}

export function clearOnSignIn() {
  onWho.after('hot properties', () => {
    newRequest();
    Object.assign(HOT, { info: undefined, at: 0, arm: undefined });
  });
}

/** Returns the seconds left in the round, by the server's clock. */
export function hotLeft({ info, skew }: Pick<Hot, 'info' | 'skew'> = HOT) {
  if (!info) return 0;
  return Math.max(0, (Date.parse(info.round.ends_at) - Date.now() - skew) / 1000);
}

export function hotClock(seconds: number) {
  const whole = Math.max(0, Math.floor(seconds));
  const parts = [whole / 3600, (whole / 60) % 60, whole % 60];
  return parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
}

/** Calls `tick` every second with the seconds left, while the element is on the page. */
export function everySecond(element: HTMLElement, tick: (left: number) => void) {
  eachSecond(element, () => tick(hotLeft()));
}
