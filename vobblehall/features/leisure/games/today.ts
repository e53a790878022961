/*
 * Keeps today's arcade data in one cache that the games share. `withToday` fills a screen from it
 * and reads it again when it is too old, while `playedToday` adds the result of a game without a
 * request. Setting `TODAY.at` to 0 forces the next read.
 */
import type { ArcadeMe } from '../../../../records/leisure/arcade.ts';
import { cachedReader, createAnswerCache } from '../../../core/answer-cache.ts';
import { rpc } from '../../../core/backend.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { fillWhenLoaded } from '../../../panel/updatable-parts.ts';
import { el } from '../../../shared/elements.ts';
import { loadFoodCatalogue } from '../food.ts';

const MAX_AGE_MS = 15_000;

export const TODAY = createAnswerCache<ArcadeMe>();
const readToday = cachedReader(TODAY, () => rpc('empire_arcade_me'), MAX_AGE_MS);

/** Fills a part of a screen with today's games. Shows cached data at once. */
export function withToday(
  body: HTMLElement,
  screen: string,
  fill: (place: HTMLElement, today: ArcadeMe) => void,
) {
  const place = el('div', 'cgames');
  body.append(place);
  // The wheel needs the names of food.
  const read = () => Promise.all([readToday(), loadFoodCatalogue().catch(() => {})]);
  const source = { now: () => TODAY.d, read, failure: 'The arcade does not answer.' };
  fillWhenLoaded(place, source, fill, () => refreshScreen(screen));
}

export function playedToday(change: Partial<ArcadeMe>) {
  // Changes the cached object before the refresh, so the screens already show the new counts.
  // Without cached data there is nothing to correct.
  if (TODAY.d) Object.assign(TODAY.d, change);
  for (const screen of ['arcade', 'race', 'golf']) refreshScreen(screen);
}
