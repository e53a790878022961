import { ZEZO } from '../../../map/state.ts';

/** What has to be built for some steps. */
export const KINDS = new Map([
  ['shops', 'biz'],
  ['homes', 'home'],
  ['decorations', 'deco'],
]);

/** The kind of building that the story asks for next. Between two of them, nothing brings more than another shop. */
export function kindAsked() {
  const { story } = ZEZO.me ?? {};
  if (!story) return;
  const step = story.chapter.steps.find(({ done }) => !done);
  return KINDS.get(step?.event ?? '') ?? 'biz';
}
