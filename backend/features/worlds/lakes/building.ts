/** Players design their houses at Korl Lakes. They pay what a design costs more than they have already paid. */
import { createHash } from 'node:crypto';
import { costOfHouse, type HouseDesign, readHouse } from '../../../../records/houses/house-design.ts';
import { korlToBuild } from '../../../../records/worlds/lakes/build-price.ts';
import { coinPrices } from '../../../city/coin-prices.ts';
import { needHouse, needSeen } from '../../../city/creations/drawn-houses.ts';
import { isBuilt, type LotContent, worthOfPlacedWork } from '../../../city/lakes/lots.ts';
import {
  type Arguments,
  int,
  json,
  ledger,
  need,
  type Order,
  optional,
  type Player,
  proc,
  type Reading,
  sale,
} from '../../../define.ts';

export const lakeHouseCoins = ledger({ 'lake house': { paidFor: 'build' } });

/** How long a quote can be paid. */
const QUOTE_TTL_MS = 10 * 60_000;

/** A house to be paid in $KORL. */
interface QuotedHouse {
  lot: number;
  design: HouseDesign;
  due: number;
  /** The work that stood on the lot at that time. */
  work: number | null;
}

interface OwnLot extends LotContent {
  drawn_at: Date | null;
}

async function ownLot(call: Reading, { id: owner }: Player, id: number) {
  const lot = await call.one<OwnLot>`select design, spent, drawn_at, work, given from lake_lots
    where id = ${id} and owner = ${owner}`;
  need(lot, 'not_your_lot');
  return lot;
}

const house = { p_id: int, p_design: json, p_seen: optional(json) };

/** Calculates a design's price. Earlier payments count, even for removed parts. A placed work brings its own value. */
async function plan(call: Reading, me: Player, { p_id: id, p_design, p_seen }: Arguments<typeof house>) {
  const lot = await ownLot(call, me, id);
  needSeen(p_seen, isBuilt(lot) ? lot.design : null, readHouse);
  const { spent, work } = lot;
  const design = await needHouse(call, me, p_design, lot.design);
  const included = worthOfPlacedWork(lot);
  return {
    lot: id,
    design,
    due: Math.max(0, costOfHouse(design) - spent - included),
    work,
    spent,
    given: included,
  };
}

/** Saves a design. If it changes a placed work, the player can still get their own earlier house back. */
export const empire_hl_save = proc(house, async (call, args) => {
  const me = await call.me();
  const { lot, design, due: paid, spent, given } = await plan(call, me, args);
  if (paid) await call.pay(me.id, -paid, 'lake house');
  await call.all`update lake_lots set design = ${JSON.stringify(design)}, spent = ${spent + paid}, given = ${given},
      drawn_at = ${call.now}, changed_at = ${call.now}
    where id = ${lot}`;
  return { paid, spent: spent + paid };
});

/** Stores a design for the payment that follows. The same design gets the same token, so that it isn't paid twice. */
export const empire_hl_quote = proc(house, async (call, args, settings) => {
  const me = await call.me();
  const { lot, design, due, work } = await plan(call, me, args);
  need(due, 'nothing_due');
  const seen = JSON.stringify({ lot, design, due, work } satisfies QuotedHouse);
  const token = createHash('sha256').update(seen).digest('hex').slice(0, 32);
  const korl = korlToBuild(due, (await coinPrices(call, settings)).korl);
  await call.all`delete from house_quotes where player = ${me.id}`;
  await call.insert('house_quotes', [{ player: me.id, token, lot, korl, seen, made_at: call.now }]);
  return { token };
});

async function quoteOf(call: Reading, me: Player, { code }: Order) {
  const since = new Date(call.now.getTime() - QUOTE_TTL_MS);
  const quote = await call.one<{ lot: number; korl: number; seen: string }>`select lot, korl, seen
    from house_quotes where player = ${me.id} and token = ${code} and made_at > ${since}`;
  need(quote, 'price_old');
  return quote;
}

/** A payment takes some minutes. Keeps changes that were made in the meantime. */
export const hbuild = sale({
  async offer(call, buyer, order) {
    const { lot, korl, seen } = await quoteOf(call, buyer, order);
    const { drawn_at } = await ownLot(call, buyer, lot);
    return { price: { korl }, seen, since: drawn_at };
  },
  async handOver(call, buyer, { seen, made_at }) {
    const { lot, design, due, work }: QuotedHouse = JSON.parse(seen ?? '');
    const { drawn_at } = await ownLot(call, buyer, lot);
    await call.all`update lake_lots set spent = spent + ${due}, changed_at = ${call.now} where id = ${lot}`;
    if (drawn_at && drawn_at > made_at) return;
    const house = JSON.stringify(design);
    await call.all`update lake_lots set drawn_at = ${made_at},
        design = case when work is not distinct from ${work}::bigint then ${house} else design end,
        own_design = case when work is not null and ${work}::bigint is null then ${house} else own_design end
      where id = ${lot}`;
  },
});
