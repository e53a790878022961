import { tileRow } from '../../panel/menu/menu.ts';
import { el } from '../../shared/elements.ts';
import { homePlaces } from './home.ts';

const ENTRIES = [
  { key: 'season', title: 'Season' },
  { key: 'clash', title: 'Clan Clash' },
  { key: 'events', title: "What's on" },
];

/**
 * How much waits behind a tile of this row, as a red number: `waiting.clash = { hint: 'Waiting for you', count }`.
 * Home is built all the time, so the count comes from what was read within the last minute.
 */
export const waiting: Record<string, { hint: string; count(): Promise<number> }> = {};

/** The month's track, the clans' duel and what else is on. */
export function install() {
  homePlaces.season = (part) => {
    const row = tileRow('cghub', ENTRIES);
    if (!row) return;
    part.append(row);
    void hubPaint(row);
  };
}

function hubPaint(row: HTMLElement) {
  return Promise.allSettled(
    Object.entries(waiting).map(async ([key, { hint, count }]) => {
      const tile = row.querySelector(`[data-hub="${key}"]`);
      const number = tile && (await count());
      if (!number) return;
      const badge = el('em', 'cbadge', number);
      badge.title = hint;
      tile.append(badge);
    }),
  );
}
