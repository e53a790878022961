import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { cgHud } from '../map-hud.ts';

/** Marks a step as done that didn't change the city, as the player's data is only reloaded after such changes. */
export function stepDone(event: string) {
  const chapter = ZEZO.me?.story?.chapter;
  const step = chapter?.steps.find((each) => each.event === event && !each.done);
  if (!chapter || !step) return;
  step.done = true;
  chapter.done = chapter.steps.every(({ done }) => done);
  // A running request may not include the step yet.
  ZEZO.at = 0;
  toast(`✅ ${step.name}`);
  refreshScreen('emp');
  cgHud();
}
