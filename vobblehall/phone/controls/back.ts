import { city } from '../city.ts';
import { leaveTab } from '../stay-in-city.ts';
import { isOpen } from './panel-sheet.ts';

let watcher: CloseWatcher | undefined;

/** Outside of the phone app, the browser reports the back button while there is something to go back from. */
export function awaitBack() {
  if (globalThis.DeduVevu || !('CloseWatcher' in globalThis)) return;
  if (!isOpen() && !city().zezo().world) {
    watcher?.destroy();
    watcher = undefined;
    return;
  }
  if (watcher) return;
  watcher = new CloseWatcher();
  watcher.onclose = () => {
    watcher = undefined;
    if (!leaveTab()) city().back();
    awaitBack();
  };
}
