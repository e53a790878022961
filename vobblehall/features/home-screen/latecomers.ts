import { zezoPanel } from '../../map/showing.ts';
import { openScreen } from '../../panel/screens.ts';

/** Whether the player's last press or turn of the wheel was on Home itself. */
let isInUse = false;
/** What has come in before that. */
const here = new Set<string>();

/**
 * Whether something that the server tells after the rest may come in on Home. Under the player's thumb it would push away
 * what they are about to press: it waits until they have been elsewhere.
 */
export function mayComeIn(what: string) {
  if (!isInUse) here.add(what);
  return here.has(what);
}

/** What has gone from Home is late again when it comes back. */
export function hasGone(what: string) {
  here.delete(what);
}

export function install() {
  const use = ({ target }: Event) => {
    const pressed = target instanceof Element ? target : undefined;
    // Whoever unfolds something looks first.
    if (!pressed?.closest('summary')) isInUse = openScreen() === 'emp' && Boolean(pressed?.closest('.cbody'));
  };
  for (const kind of ['pointerdown', 'wheel', 'keydown'])
    window.addEventListener(kind, use, { capture: true, passive: true });
  // Before the next screen is built, which has them from its beginning. By the phone's back button, players return without
  // a press.
  zezoPanel.wrap('latecomers on Home', (build) => () => {
    if (openScreen() !== 'emp') isInUse = false;
    build();
  });
  // Whoever comes back to the page looks first.
  document.addEventListener('visibilitychange', () => {
    isInUse = false;
  });
}
