import { ZEZO } from '../../../map/state.ts';

/** What has to be built for some steps. */
export const KINDS = new Map([
  ['shops', 'biz'],
  ['homes', 'home'],
  ['decorations', 'deco'],
]);

/** The kind of building that the story asks for next, if it asks for one. */
export function kindAsked() {
  const step = ZEZO.me?.story?.chapter.steps.find(({ done }) => !done);
  return step && KINDS.get(step.event);
}
