import { missingKorl, NOT_FOR_SALE } from '../../../../records/buildings.ts';
import { whyNotTakeOver } from '../../../../records/land/land-sale.ts';
import { type Call, need, type Player, type Reading, Refused } from '../../../define.ts';
import { owedOn } from '../../coins/agreements/mortgages.ts';
import { isPartBeingPaid } from '../../coins/agreements/parts.ts';
import { playerOf } from '../../coins/debts.ts';
import { recordPrivateDeal, whyNotAgree } from '../../coins/favours.ts';
import { hasOtherOpenOrder } from '../../coins/orders.ts';
import { payOutRent } from '../../coins/rents.ts';
import { markEarlyShops } from '../../coins/starter-boost.ts';
import { recordAction, recordSideEffect } from '../../earning/doings.ts';
import { afterTax } from '../../economy/markets/taxes.ts';
import { empireOf } from '../../empire.ts';
import { needSpareCoins, spareCoins } from '../../land/first-shop.ts';
import { pricesOf, registerFor } from '../../land/land-register.ts';
import { frontOf, type Plot } from '../../plots/buildings.ts';
import { isOpen } from '../../plots/construction.ts';
import { keyOf, type Point } from '../../plots/ground.ts';
import { scarceOf } from '../listings.ts';
import {
  buildingWorthOf,
  isAsGood,
  type Property,
  type PropertyState,
  propertyOf,
  stateOf,
  transferProperty,
} from '../property.ts';

/** One side of a swap. */
export interface Party {
  player: Player;
  gives: Property[];
  pays: number;
}

/** A side as it was offered. The other player mustn't accept a tower and get an empty plot. */
export interface OfferedPlots {
  plots: (Point & PropertyState)[];
  coins: number;
}

/** Finds whole buildings, each of them once. */
export async function propertiesAt(call: Reading, owner: Player, points: Point[]) {
  const found = new Map<string, Property>();
  for (const { x, y } of points) {
    const plot =
      await call.one<Plot>`select * from plots where x = ${x} and y = ${y} and owner = ${owner.id}`;
    const front = plot && (plot.item === null ? plot : await frontOf(call, plot));
    need(front, 'trade_plot_gone');
    found.set(keyOf(front), propertyOf(front as Plot));
  }
  return [...found.values()];
}

export async function offeredBy(call: Reading, { gives, pays }: Party): Promise<OfferedPlots> {
  const plots: OfferedPlots['plots'] = [];
  for (const property of gives) {
    const { x, y } = property.front;
    plots.push({ x, y, ...(await stateOf(call, property)) });
  }
  return { plots, coins: pays };
}

/** Refuses if this side is no longer what was offered. */
export async function partyOf(
  call: Reading,
  playerId: string,
  { plots, coins }: OfferedPlots,
): Promise<Party> {
  const player = await playerOf(call, playerId);
  const gives = await propertiesAt(call, player, plots);
  const now = await offeredBy(call, { player, gives, pays: coins });
  const isSame = plots.every((offered, index) => {
    const current = now.plots[index];
    return (
      current &&
      current.x === offered.x &&
      current.y === offered.y &&
      current.worth === offered.worth &&
      isAsGood(current, offered)
    );
  });
  need(isSame && now.plots.length === plots.length, 'trade_gone');
  return { player, gives, pays: coins };
}

/** Returns the code of a refusal, or null. */
async function whyBound(call: Reading, { front, points, item }: Property) {
  const area = JSON.stringify(points.map(({ x, y }) => ({ x, y })));
  const plots = await call.all<Plot>`select listing, deed from plots
    where (x, y) in (select x, y from json_to_recordset(${area}) as square (x int, y int))`;
  if (plots.some(({ listing }) => listing !== null)) return 'listed';
  if (plots.some(({ deed }) => deed)) return 'deed_onchain';
  if (front.item === null) return null;
  if (!item || item.lvl >= NOT_FOR_SALE) return 'trophy_plot';
  if (!isOpen(front, call.now)) return 'still_building';
  if (front.damaged_at) return 'damaged';
  return (await owedOn(call, front)) ? 'mortgaged' : null;
}

/** Land counts what the city would ask the player after they have given theirs away. */
async function outcomeFor(call: Reading, { player, gives }: Party, gets: Property[]) {
  const pointsOf = (properties: Property[]) => properties.flatMap(({ points }) => points);
  const [given, got] = [pointsOf(gives), pointsOf(gets)];
  if (!given.length && !got.length) return { refusal: null, gain: 0 };
  const empire = await empireOf(call, player);
  const register = await registerFor(call, player, [...given, ...got]);
  const leaves = new Set(given.map(keyOf));
  const remaining = (plots: readonly Point[]) => plots.filter((point) => !leaves.has(keyOf(point)));

  const worth = (properties: Property[]) => {
    const land = pricesOf(pointsOf(properties), { ...register, own: remaining(register.owned) });
    return [...land, ...properties.map(buildingWorthOf)].reduce((sum, each) => sum + each, 0);
  };
  const gain = worth(gets) - worth(gives);

  let own = remaining(register.own);
  for (const { points, item } of gets) {
    if (item && empire.level < item.lvl) return { refusal: 'level_low', gain };
    if (item && missingKorl(item, empire.perks.hold)) return { refusal: 'holder_only', gain };
    const refusal = whyNotTakeOver(points, { ...register, own });
    if (refusal) return { refusal, gain };
    own = [...own, ...points];
  }
  return { refusal: null, gain };
}

/** The refusal is worded for `me`. */
export async function checkSwap(call: Reading, me: Party, other: Party) {
  const forThem = (code: string | null) => code && `trade_${code}_them`;
  let refusal: string | null = null;
  for (const property of me.gives) refusal ??= await whyBound(call, property);
  for (const property of other.gives) refusal ??= forThem(await whyBound(call, property));
  const myOutcome = await outcomeFor(call, me, other.gives);
  const theirOutcome = await outcomeFor(call, other, me.gives);
  const sides = [
    { player: me.player, gain: myOutcome.gain + other.pays - me.pays },
    { player: other.player, gain: theirOutcome.gain + me.pays - other.pays },
  ] as const;
  refusal ??= myOutcome.refusal ?? forThem(theirOutcome.refusal) ?? (await whyNotAgree(call, ...sides));
  return { refusal, sides };
}

/** Players have to keep the coins for a first shop. */
export async function needCoins(call: Reading, { player, pays }: Party, refund: number, isMe: boolean) {
  const due = pays - refund;
  if (due <= 0) return;
  if (isMe) return needSpareCoins(call, player, due);
  need((await spareCoins(call, player)) >= due, 'trade_no_coins_them');
}

/** `me` is the player who accepts. */
export async function swap(call: Call, me: Party, other: Party) {
  const { refusal, sides } = await checkSwap(call, me, other);
  if (refusal) throw new Refused(refusal);
  await needCoins(call, me, other.pays, true);
  await needCoins(call, other, me.pays, false);
  const parties = [
    [me, other],
    [other, me],
  ] as const;
  for (const [{ gives }, { player }] of parties)
    for (const property of gives) {
      const { front } = property;
      need(front.item === null || !(await isPartBeingPaid(call, front, player)), 'listing_busy');
      need(!(await hasOtherOpenOrder(call, player, scarceOf({ property }))), 'listing_busy');
    }
  await recordPrivateDeal(call, ...sides);
  // Pays out all rents before the first building moves, as homes raise the rent of the others.
  for (const [{ player, gives }] of parties)
    for (const { front } of gives) if (front.item !== null) await payOutRent(call, player, front);
  for (const [from, to] of parties) {
    const coins = from.pays - to.pays;
    if (coins <= 0) continue;
    await call.pay(from.player.id, -coins, 'swap');
    await call.pay(to.player.id, afterTax(coins, 'sale'), 'swap');
  }
  // Comes before the swap, as an empire looks smaller between giving and getting.
  for (const [{ player }] of parties) await markEarlyShops(call, player.id);
  for (const [from, to] of parties)
    for (const property of from.gives) await transferProperty(call, to.player, property);
  if (!me.gives.length && !other.gives.length) return;
  await recordAction(call, me.player, 'tradeProperty');
  await recordSideEffect(call, other.player, 'tradeProperty');
}
