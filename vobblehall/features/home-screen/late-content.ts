import { zezoPanel } from '../../map/showing.ts';
import { openScreen } from '../../panel/screens.ts';

/** Whether the player's last input was on Home. */
let isInUse = false;
/** Keys of the content that has already appeared. */
const visibleContent = new Set<string>();

/**
 * Whether late content may appear on Home. While the player is using the screen, it would move buttons under their
 * finger, so it waits until they have been elsewhere.
 */
export function mayAppear(key: string) {
  if (!isInUse) visibleContent.add(key);
  return visibleContent.has(key);
}

/** Content that was removed from Home has to wait again. */
export function forgetShown(key: string) {
  visibleContent.delete(key);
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
  zezoPanel.wrap('late content on Home', (build) => () => {
    if (openScreen() !== 'emp') isInUse = false;
    build();
  });
  // Players who return to the page look before they press.
  document.addEventListener('visibilitychange', () => {
    isInUse = false;
  });
}
