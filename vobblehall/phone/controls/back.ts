import { city } from '../city.ts';
import { closeSheet, isOpen } from './panel-sheet.ts';

/** The phone's back button: closes what lies topmost, and tells whether anything did. */
export function goBack() {
  if (city().back()) return true;
  if (isOpen()) {
    closeSheet();
    return true;
  }
  if (!city().zezo().world) return false;
  city().world(0);
  return true;
}

let watcher: CloseWatcher | undefined;

/** Outside of the phone app the browser tells of the back button, as long as there is something to go back from. */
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
    goBack();
    awaitBack();
  };
}
