import { zezoPanel } from '../../map/showing.ts';
import { openScreen } from '../../panel/screens.ts';

/** Whether the player's last input was on Home. */
let isInUse = false;
/** What has appeared already. */
const shown = new Set<string>();

/**
 * Whether late content may appear on Home. While the player is using the screen, it would move buttons under their
 * finger, so it waits until they have been elsewhere.
 */
export function mayAppear(what: string) {
  if (!isInUse) shown.add(what);
  return shown.has(what);
}

/** Content that was removed from Home has to wait again. */
export function forgetShown(what: string) {
  shown.delete(what);
}

export function install() {
  const use = ({ target }: Event) => {
    const pressed = target instanceof Element ? target : undefined;
    // After unfolding something, players look before they press.
    if (!pressed?.closest('summary')) isInUse = openScreen() === 'emp' && Boolean(pressed?.closest('.cbody'));
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, use, { capture: true, passive: true });
  // Resets when the player leaves Home by the phone's back button, which causes no other input event.
  zezoPanel.wrap('latecomers on Home', (build) => () => {
    if (openScreen() !== 'emp') isInUse = false;
    build();
  });
  // Players who return to the page look before they press.
  document.addEventListener('visibilitychange', () => {
    isInUse = false;
  });
}
