import type { MyZezoCell } from '../../../../../records/worlds/my-zezo/city.ts';

/** What stood on a tile and what stands there now; null where it is empty. */
export interface Change {
  was: MyZezoCell | null;
  now: MyZezoCell | null;
}

type Cells = readonly MyZezoCell[];

function byTile(cells: Cells) {
  return new Map(cells.map((cell) => [tileOf(cell), cell]));
}

function tileOf([x, y]: MyZezoCell) {
  return `${x},${y}`;
}

export function changesBetween(before: Cells, after: Cells): Change[] {
  const [then, since] = [byTile(before), byTile(after)];
  return [...new Set([...then.keys(), ...since.keys()])].flatMap((tile) => {
    const [was = null, now = null] = [then.get(tile), since.get(tile)];
    return String(was) === String(now) ? [] : [{ was, now }];
  });
}

/** The cells with these changes, wherever else something was built meanwhile. */
export function withChanges(cells: Cells, changes: readonly Change[]): MyZezoCell[] {
  const changed = new Set(
    changes.flatMap(({ was, now }) => [was, now].flatMap((cell) => cell && tileOf(cell))),
  );
  return [
    ...cells.filter((cell) => !changed.has(tileOf(cell))),
    ...changes.flatMap(({ now }) => (now ? [now] : [])),
  ];
}

/** Only the changes of tiles that are still as they were. */
export function stillOpen(cells: Cells, changes: readonly Change[]) {
  const standing = byTile(cells);
  return changes.filter(({ was, now }) => {
    const tile = was ?? now;
    return tile && String(standing.get(tileOf(tile)) ?? null) === String(was);
  });
}

/** The changes that bring everything back. */
export function back(changes: readonly Change[]): Change[] {
  return changes.map(({ was, now }) => ({ was: now, now: was }));
}

export function tilesOf(changes: readonly Change[]) {
  return changes.flatMap(({ was, now }) => {
    const cell = now ?? was;
    return cell ? [[cell[0], cell[1]] as const] : [];
  });
}
