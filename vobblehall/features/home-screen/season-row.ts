import { tileRow } from '../../panel/menu/menu.ts';
import { el } from '../../shared/elements.ts';
import { homePlaces } from './home.ts';

const ENTRIES = [
  { key: 'season', title: 'Season' },
  { key: 'clash', title: 'Clan Clash' },
  { key: 'events', title: "What's on" },
];

/**
 * Features add red badges to the tiles of this row: `waiting.clash = { hint: 'Waiting for you', count }`. Home is
 * rebuilt often, so `count` may use data from the last minute.
 */
export const waiting: Record<string, { hint: string; count(): Promise<number> }> = {};

/** Adds the row with the season, the clan clash and other events. */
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
