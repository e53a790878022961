import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { cgHud } from '../map-hud.ts';

/**
 * Ticks off a step of Max's story that was done without changing the city. The page reads the player again only after
 * such a change, and would go on sending them there.
 */
export function stepDone(event: string) {
  const chapter = ZEZO.me?.story?.chapter;
  const step = chapter?.steps.find((each) => each.event === event && !each.done);
  if (!chapter || !step) return;
  step.done = true;
  chapter.done = chapter.steps.every(({ done }) => done);
  // A load that began before knows nothing of it yet.
  ZEZO.at = 0;
  toast(`✅ ${step.name}`);
  refreshScreen('emp');
  cgHud();
}
