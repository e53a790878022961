import { HOUR } from '../../../records/time.ts';
import { nextWording } from '../../city/hall/news.ts';
import { tradingHours } from '../../city/stock-exchange/hours.ts';
import { sectors } from '../../content/markets/assets.ts';
import { marketNews, NEWSWORTHY } from '../../content/markets/market-news.ts';
import { type Call, every } from '../../define.ts';

/** Sectors per report. */
const MAX_SECTORS = 3;

type Sector = keyof typeof sectors;

/** Each sector's change since the last close, in per cent. The largest is last, as newspapers show the latest first. */
async function movesOfTheDay(call: Call, opened: Date) {
  const changes = await call.all<{ symbol: string; pct: number }>`
    select symbol, 100 * (price_at(symbol, ${call.now}) / price_at(symbol, ${new Date(opened.getTime() - 1)}) - 1)::float as pct
    from assets where kind <> 'index'`;
  const changeBySymbol = new Map(changes.map(({ symbol, pct }) => [symbol, pct]));
  const moves = Object.entries(sectors).map(([name, { symbols }]) => ({
    sector: name as Sector,
    pct: symbols.reduce((sum, symbol) => sum + (changeBySymbol.get(symbol) ?? 0), 0) / symbols.length,
  }));
  return moves.sort((one, other) => Math.abs(one.pct) - Math.abs(other.pct));
}

/** Reports the day's largest changes within the hour after the closing bell. */
export async function reportOnMarket(call: Call) {
  const { opened, closed, isOpen } = await tradingHours(call);
  if (isOpen || call.now.getTime() - closed.getTime() > HOUR) return;
  if (await call.one`select from news where kind = 'market' and at >= ${closed}`) return;
  const moves = (await movesOfTheDay(call, opened)).filter(({ pct }) => Math.abs(pct) >= NEWSWORTHY);
  for (const { sector, pct } of moves.slice(-MAX_SECTORS)) {
    const direction = pct > 0 ? 'up' : 'down';
    const text = await nextWording(call, `${sector} ${direction}`, marketNews[sector][direction]);
    await call.insert('news', [{ kind: 'market', text, at: call.now }]);
  }
}

export const marketReport = every(10 * 60, reportOnMarket);
