/** Finds what AI traders can say about an asset, based only on its prices. */
import { timeZone } from '../../../records/day.ts';
import { type Dice, pick, shuffled } from '../../city/founding/dice.ts';
import { hasOwnPrices } from '../../city/stock-exchange/real-prices.ts';
import { type PriceTrend, trendTexts } from '../../content/trading/opinions.ts';
import type { Reading } from '../../define.ts';

const WEEK = 7;
const TWO_WEEKS = 14;
/** Notable changes: within a week, and within a day as a part of the usual change in a year. */
const NOTABLE_WEEK = 0.02;
const NOTABLE_DAY = 0.12;
/** Days in a row that are worth mentioning. */
const MIN_DAYS_IN_A_ROW = 3;

export interface AssetHistory {
  symbol: string;
  /** The typical change within a year, as a fraction. */
  swing: number;
  at: Date;
  /** The current price, followed by those at the same hour on each day before. */
  prices: number[];
  /** In the charts of these two weeks. */
  highest: number | null;
  lowest: number | null;
}

/** The city's own prices also exist for the time before its first day, as in the charts. */
export async function knownPrices(call: Reading, at = call.now): Promise<AssetHistory[]> {
  const isMadeUp = await hasOwnPrices(call);
  const assets = await call.all<
    Omit<AssetHistory, 'at' | 'prices'> & { prices: (number | null)[] }
  >`select symbol, swing, array(
      select case when ${isMadeUp} then price_at(symbol, moment)::float else (
        select price from asset_prices where asset_prices.symbol = assets.symbol and slot <= moment
        order by slot desc limit 1
      ) end
      from generate_series(0, ${TWO_WEEKS}::int) day,
        lateral (select ${at}::timestamptz - day * interval '1 day' as moment) its
      order by day
    ) as prices, highest, lowest
    from assets, lateral (
      select max(price) as highest, min(price) as lowest from asset_prices
      where asset_prices.symbol = assets.symbol
        and slot between ${at}::timestamptz - ${TWO_WEEKS} * interval '1 day' and ${at}
    ) charts
    where kind <> 'index' order by place`;
  return assets.map(({ prices, ...asset }) => ({
    ...asset,
    at,
    prices: prices.filter((price) => price !== null),
  }));
}

export function trendsOf({ symbol, swing, prices, highest, lowest }: AssetHistory, all: AssetHistory[]) {
  const facts = new Map<PriceTrend, number>();
  const week = changeOf(prices);
  if (week !== undefined)
    facts.set(week >= NOTABLE_WEEK ? 'up' : week <= -NOTABLE_WEEK ? 'down' : 'still', inPercent(week));
  const others = all.flatMap((each) => (each.symbol === symbol ? [] : (changeOf(each.prices) ?? [])));
  const lead =
    week === undefined ? 0 : week - others.reduce((sum, change) => sum + change, 0) / others.length;
  if (Math.abs(lead) >= NOTABLE_WEEK) facts.set(lead > 0 ? 'ahead' : 'behind', inPercent(lead));

  // Skips days without trading.
  const days = prices.flatMap((price, day) => {
    const before = prices[day + 1];
    return before && before !== price ? [price / before - 1] : [];
  });
  const isUp = (days[0] ?? 0) > 0;
  const reversal = days.findIndex((change) => change > 0 !== isUp);
  const row = reversal < 0 ? days.length : reversal;
  if (row >= MIN_DAYS_IN_A_ROW) facts.set(isUp ? 'risesOn' : 'fallsOn', row);
  const widest = Math.max(0, ...days.slice(0, WEEK).map(Math.abs));
  if (widest >= Math.max(NOTABLE_WEEK, NOTABLE_DAY * swing)) facts.set('wild', inPercent(widest));

  const [now = 0, ...past] = prices;
  if (past.length < TWO_WEEKS) return facts;
  if (now > Math.max(...past) && now >= (highest ?? now)) facts.set('top', 0);
  if (now < Math.min(...past) && now <= (lowest ?? now)) facts.set('bottom', 0);
  return facts;
}

function changeOf([now, ...past]: number[]) {
  const before = past[WEEK - 1];
  return now && before ? now / before - 1 : undefined;
}

function inPercent(part: number) {
  return Math.max(1, Math.round(Math.abs(100 * part)));
}

interface Desk {
  known: AssetHistory[];
  /** The notes of the last week, latest first. */
  notes: readonly (string | null)[];
  /** Returns nothing rather than facts without an opinion. */
  needsView?: boolean;
  dice: Dice;
}

/** The traders' opinions on each kind of change, with one or more variants. */
export type Views = Record<PriceTrend, string | readonly string[]>;

/** A new fact about an asset's prices, with an unused opinion if there is one. Empty if there is nothing new. */
export function describePrices(symbol: string, views: Views, { known, notes, needsView, dice }: Desk) {
  const asset = known.find((each) => each.symbol === symbol);
  if (!asset) return '';
  const isSaid = (words: string) => notes.some((note) => note?.includes(words));
  const facts = [...trendsOf(asset, known)].flatMap(([trend, figure]) =>
    trendTexts[trend]
      .map((words) => ({ trend, text: fillIn(words, asset, figure) }))
      .filter(({ text }) => !isSaid(text)),
  );
  const withView = facts.flatMap(({ trend, text }) =>
    [views[trend]].flat().flatMap((view) => (isSaid(view) ? [] : `${text} ${view}`)),
  );
  if (withView.length) return pick(withView, dice);
  if (needsView) return '';
  const [first, ...others] = shuffled(facts, dice);
  const second = others.find(({ trend }) => trend !== first?.trend);
  return [first, second].flatMap((fact) => fact?.text ?? []).join(' ');
}

function fillIn(words: string, { prices, at }: AssetHistory, figure: number) {
  const [price = 0] = prices;
  const blanks: Record<string, string | number> = {
    figure,
    price: inDollars(price),
    before: inDollars(prices[WEEK] ?? price),
    day: `last ${weekday.format(at)}`,
  };
  return words.replace(/\{(\w+)\}/g, (_, name) => String(blanks[name]));
}

const weekday = new Intl.DateTimeFormat('en-US', { weekday: 'long', timeZone });

function inDollars(price: number) {
  const digits =
    price >= 1 ? { minimumFractionDigits: 2, maximumFractionDigits: 2 } : { maximumSignificantDigits: 4 };
  return `$${price.toLocaleString('en-US', digits)}`;
}
