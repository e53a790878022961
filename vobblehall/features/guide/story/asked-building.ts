import { type Plot, ZEZO } from '../../../map/state.ts';
import type { BuildingGroup } from '../../land/building-rules.ts';
import { purposeAt } from '../../land/new-land/first-land.ts';

export const KINDS = new Map<string, BuildingGroup>([
  ['shops', 'biz'],
  ['homes', 'home'],
  ['decorations', 'deco'],
]);

/** The building to suggest for a plot, if any: what the player came for, or what the story asks for. */
export function suggestedKind(site: Plot) {
  const step = ZEZO.me?.story?.chapter.steps.find(({ done }) => !done);
  return purposeAt(site) ?? KINDS.get(step?.event ?? '');
}
