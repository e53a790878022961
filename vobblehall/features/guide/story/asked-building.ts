import { type Plot, ZEZO } from '../../../map/state.ts';
import type { BuildingGroup } from '../../land/building-rules.ts';
import { sentFor } from '../../land/new-land/first-land.ts';

/** What has to be built for some steps. */
export const KINDS = new Map<string, BuildingGroup>([
  ['shops', 'biz'],
  ['homes', 'home'],
  ['decorations', 'deco'],
]);

/**
 * The kind of building that is asked for on a plot: what the player was sent there for, then what the story wants. Else
 * nothing brings more than another shop.
 */
export function kindAsked(site: Plot) {
  const step = ZEZO.me?.story?.chapter.steps.find(({ done }) => !done);
  return sentFor(site) ?? KINDS.get(step?.event ?? '') ?? 'biz';
}
