/** Lists baskets of assets, and companies that only exist in the game. */
import { COLS, EMO, LIMITS, VENTURE_LETTERS, type VentureKind } from '../../../../records/trading/create.ts';
import { type Call, json, need, oneOf, type Player, text } from '../../../define.ts';
import { checkedText, faultInNote } from '../../players/chat/manners.ts';
import { needTraded } from '../desk/prices.ts';
import { gameProc } from '../older-games.ts';
import { tickerIn } from '../ticker.ts';

/** The first price of a basket's unit, in points. */
const FIRST_PRICE = 100;

interface BasketPart {
  symbol: string;
  weight: number;
}

interface VentureName {
  ticker: string;
  name: string;
}

export const etf_create = gameProc(
  { p_ticker: text, p_name: text, p_parts: json },
  {
    async play(call, me, { p_ticker: ticker, p_name: name, p_parts }) {
      await needRoom(call, me, 'etf', LIMITS.etfs);
      return listEtf(call, me, { ticker, name, parts: partsIn(p_parts) });
    },
  },
);

export const ipo_create = gameProc(
  { p_ticker: text, p_name: text, p_pitch: text, p_emoji: oneOf(...EMO), p_color: oneOf(...COLS) },
  {
    async play(call, me, { p_ticker: ticker, p_name: name, p_pitch, p_emoji: emoji, p_color: color }) {
      await needRoom(call, me, 'ipo', LIMITS.companies);
      return listCompany(call, me, { ticker, name, pitch: p_pitch, emoji, color });
    },
  },
);

async function needRoom(call: Call, { id }: Player, kind: VentureKind, most: number) {
  const own = await call.all`select id from ventures where maker = ${id} and kind = ${kind}`;
  need(own.length < most, 'too_many');
}

function weightOf(parts: BasketPart[]) {
  return parts.reduce((sum, { weight }) => sum + weight, 0);
}

function partsIn(input: unknown): BasketPart[] {
  const parts = Array.isArray(input) ? input : [];
  const isPart = (part: unknown): part is BasketPart => {
    const { symbol, weight } = Object(part);
    return typeof symbol === 'string' && typeof weight === 'number' && weight > 0 && Number.isFinite(weight);
  };
  need(parts.length >= 2 && parts.length <= LIMITS.parts && parts.every(isPart), 'bad_parts');
  need(new Set(parts.map(({ symbol }) => symbol)).size === parts.length, 'bad_parts');
  need(Number.isFinite(weightOf(parts)), 'bad_parts');
  return parts;
}

export async function listEtf(
  call: Call,
  me: Player,
  { parts, ...details }: VentureName & { parts: BasketPart[] },
) {
  for (const { symbol } of parts) await needTraded(call, symbol);
  const etf = await list(call, me, 'etf', details);
  const all = weightOf(parts);
  const rows = parts.map(({ symbol, weight }, place) => ({ place, symbol, weight: weight / all }));
  await call.all`insert into etf_parts (etf, place, symbol, weight, qty)
    select ${etf}::int, place, symbol, weight, ${FIRST_PRICE} * weight / latest_price(symbol)
    from json_to_recordset(${JSON.stringify(rows)}) as parts (place int, symbol text, weight float)`;
  return etf;
}

export async function listCompany(
  call: Call,
  me: Player,
  {
    pitch: rawPitch,
    emoji,
    color,
    ...details
  }: VentureName & { pitch: string; emoji: string; color: string },
) {
  const pitch = checkedText(rawPitch, { ...VENTURE_LETTERS.pitch, refusal: 'bad_pitch', check: faultInNote });
  need(pitch, 'bad_pitch');
  const id = await list(call, me, 'ipo', details);
  await call.all`update ventures set pitch = ${pitch}, emoji = ${emoji}, color = ${color} where id = ${id}`;
  return id;
}

async function list(call: Call, { id }: Player, kind: VentureKind, details: VentureName) {
  const ticker = tickerIn(details.ticker);
  const name = checkedText(details.name, { ...VENTURE_LETTERS.name, check: faultInNote });
  need(name, 'bad_name');
  const listed = await call.one<{ id: number }>`insert into ventures (kind, ticker, name, maker, created_at)
    select ${kind}, ${ticker}, ${name}, ${id}, ${call.now}
    where not exists (select from assets where symbol = ${ticker})
    on conflict do nothing returning id`;
  need(listed, 'ticker_taken');
  return listed.id;
}
