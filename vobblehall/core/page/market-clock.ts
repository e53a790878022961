import { cityNow } from '../../shared/city-clock.ts';
import { $ } from '../../shared/elements.ts';
import { toast } from '../message.ts';
import { bell } from '../sounds.ts';
import { refreshDesk } from './page-calls.ts';

const newYork = new Intl.DateTimeFormat('en-US', {
  timeZone: 'America/New_York',
  weekday: 'short',
  hour: 'numeric',
  minute: 'numeric',
  hourCycle: 'h23',
});

export function nyParts() {
  const parts = new Map(newYork.formatToParts(cityNow()).map(({ type, value }) => [type, value]));
  return {
    weekday: parts.get('weekday') ?? '',
    hour: Number(parts.get('hour')) % 24,
    minute: Number(parts.get('minute')),
  };
}

/** Whether the New York exchange is open. Ignores its holidays. */
export function marketOpen() {
  const { weekday, hour, minute } = nyParts();
  const time = hour * 60 + minute;
  return !weekday.startsWith('S') && time >= 9 * 60 + 30 && time < 16 * 60;
}

let wasOpen: boolean | undefined;

/** Shows in the header whether the exchange is open, and rings a bell when that changes. */
export function clock() {
  const open = marketOpen();
  const dot = $('mktdot');
  const text = $('mkttxt');
  if (dot) dot.className = open ? 'dot' : 'dot red';
  if (text) text.textContent = open ? 'NYSE open' : 'NYSE closed';
  const turned = wasOpen !== undefined && wasOpen !== open;
  wasOpen = open;
  if (!turned) return;
  bell();
  toast(open ? 'Ding ding! The NYSE is open.' : 'The closing bell rang. The NYSE is closed.');
  refreshDesk();
}
