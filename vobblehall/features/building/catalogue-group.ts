import type { CatalogItem, MeRecord } from '../../../records/city.ts';
import { coins } from '../../panel/coins.ts';
import { folded } from '../../panel/folded.ts';
import { tileGrid } from '../../panel/item-tile.ts';
import { el } from '../../shared/elements.ts';
import { selMine, v3HoldLock } from '../land/building-rules.ts';
import { isReservedForShop, requiredBalance } from '../land/new-land/first-shop.ts';
import { hasMortgage } from './building-offer.ts';

type MakeTile = (item: CatalogItem, me: MeRecord | null) => HTMLElement;

/** What guests would begin with. */
const NEWCOMER = { level: 1, balance: 10_000 };

/** Adds a group of buildings. Those that the player can't build yet are folded. */
export function showGroup(
  body: HTMLElement,
  [title, subtitle]: readonly [title: string, subtitle: string],
  items: CatalogItem[],
  me: MeRecord | null,
  makeTile: MakeTile,
) {
  if (!items.length) return;
  const near = items.filter((item) => isOpen(item, me) && !waits(item, me) && isPayable(item, me));
  const later = items.filter((item) => !near.includes(item));
  const grid = tileGrid(body, title, subtitle);
  if (near.length) grid.append(...near.map((item) => makeTile(item, me)));
  else grid.remove();
  if (!later.length) return;
  const line = `${later.length} ${near.length ? 'more ' : ''}${startOf(later, me)}`;
  folded(body, title, line, (part) => {
    const tiles = el('div', 'cqs citems');
    tiles.append(...later.map((item) => makeTile(item, me)));
    part.append(tiles);
  });
}

/** Returns what the player needs for the first of them. */
function startOf(items: CatalogItem[], me: MeRecord | null) {
  const open = items.filter((item) => isOpen(item, me));
  if (open.some((item) => waits(item, me))) return 'after your first shop';
  if (open.length) return `from ${coins(Math.min(...open.map(({ cost }) => cost)))}`;
  const { level } = me ?? NEWCOMER;
  const levels = items.flatMap(({ lvl }) => (lvl > level ? lvl : []));
  return levels.length ? `from level ${Math.min(...levels)}` : 'for holders of $KORL';
}

function isOpen(item: CatalogItem, me: MeRecord | null) {
  return item.lvl <= (me ?? NEWCOMER).level && !v3HoldLock(item);
}

function isPayable(item: CatalogItem, me: MeRecord | null) {
  const player = me ?? NEWCOMER;
  return (me ? requiredBalance(item, me) : item.cost) <= player.balance || hasMortgage(item, player);
}

function waits(item: CatalogItem, me: MeRecord | null) {
  const plot = selMine();
  return me !== null && plot !== null && !plot.item && isReservedForShop(item, plot, me);
}
