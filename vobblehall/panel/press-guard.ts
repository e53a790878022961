import { zezoPanel } from '../map/showing.ts';
import { $ } from '../shared/elements.ts';

/** By then the click of a finger that was lifted has come, if it was one. */
const CLICK = 100;

/** A button that is built anew between press and release gets no click: the panel waits until the finger has left it. */
export function install() {
  const panel = $('cpanel');
  let isPressed = false;
  let isLate = false;

  function release() {
    if (!isPressed) return;
    isPressed = false;
    if (isLate) zezoPanel();
  }

  panel?.addEventListener('pointerdown', () => {
    isPressed = true;
  });
  // What a click does may build the panel at once.
  window.addEventListener(
    'click',
    () => {
      isPressed = false;
      if (isLate) setTimeout(zezoPanel);
    },
    true,
  );
  for (const end of ['pointerup', 'pointercancel'])
    window.addEventListener(end, () => setTimeout(release, CLICK), true);

  zezoPanel.wrap('press guard', (build) => () => {
    isLate = isPressed;
    if (!isLate) build();
  });
}
