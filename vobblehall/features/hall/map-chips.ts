import type { HappyHour, MarketDay } from '../../../records/town.ts';
import { get, rpc } from '../../core/backend.ts';
import { firstRow, townRead } from '../../map/sync/town-news.ts';
import { TOWN, V3 } from '../../map/town.ts';
import { isUnderFinger } from '../../panel/press-guard.ts';
import { $, el } from '../../shared/elements.ts';
import { fmtClock, pct } from '../../shared/format.ts';
import { memoize } from '../../shared/memoize.ts';

declare module '../../map/town.ts' {
  interface Town {
    market: MarketDay | null;
    happy: HappyHour | null;
  }
}

/** Labels above the map, in this order. Features add their own. */
export const mapLabels: (() => HTMLElement | null)[] = [marketChip, happyChip];

/** Updates the labels above the map: the day's rent multiplier, and the hour in which burned $KORL counts more. */
export function v3Chip() {
  const row = $('cv3') ?? addRow();
  if (isUnderFinger(row, v3Chip)) return;
  row?.replaceChildren(...mapLabels.map((chip) => chip()).filter((chip) => chip !== null));
}

export function install() {
  Object.assign(V3, { market: null, happy: null });
  TOWN.market = () => get<MarketDay[]>('empire_market?select=*').then(firstRow);
  TOWN.happy = memoize(() => rpc('empire_happy_info'), 110_000);
  townRead.after('chips on the map', v3Chip);
}

function addRow() {
  const map = document.querySelector('.cmapw');
  const row = el('div');
  row.id = 'cv3';
  map?.append(row);
  return map && row;
}

function marketChip() {
  if (!V3.market) return null;
  const { label, mult } = V3.market;
  const change = pct(V3.market.pct, 1);
  if (mult === 1) {
    const chip = el('span', 'onmap calm', `📊 Nasdaq ${change} · normal rent`);
    chip.dataset.later = '';
    return chip;
  }
  const isUp = mult > 1;
  const chip = el('span', `onmap ${isUp ? 'up' : 'dn'}`, `${isUp ? '📈' : '📉'} `);
  // Phones hide the reason to save space.
  chip.append(el('span', 'why', `${label} · Nasdaq ${change} · `), `rent ×${mult.toFixed(2)}`);
  return chip;
}

function happyChip() {
  if (!V3.happy?.active) return null;
  const { label, mult, ends } = V3.happy;
  const until = ends ? ` until ${fmtClock(ends)}` : '';
  return el('span', 'onmap', `🎉 ${label || 'Happy hour'} · ×${mult}${until}`);
}
