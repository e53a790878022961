import { isKeyFor } from '../../core/page/keys.ts';
import { $, el } from '../../shared/elements.ts';
import { worldArrived } from '../showing.ts';
import { cv } from '../view/camera.ts';
import { mapCanTurn, mapRotate } from '../view/view-turn.ts';

/** The distance in CSS pixels from which a press on the buttons is a swipe over the map. */
const SWIPE = 8;

/** Shows the buttons that rotate the view, if it can be rotated. */
export function pkRotUi() {
  const existing = $('pkrot');
  if (!mapCanTurn()) existing?.remove();
  else if (!existing) document.querySelector('.cmapw')?.append(turnButtons());
}

function turnButtons() {
  const box = el('div', 'onmap');
  box.id = 'pkrot';
  box.dataset.again = '';
  for (const [name, direction] of [
    ['left', -1],
    ['right', 1],
  ] as const) {
    const button = el('button', name, '↻');
    button.title = `Turn the view ${name}`;
    button.ariaLabel = button.title;
    button.onclick = () => mapRotate(direction);
    box.append(button);
  }
  box.append(el('small', null, 'Turn'));
  passSwipes(box);
  return box;
}

/** Lets swipes that start on the buttons move the map below them. */
function passSwipes(box: HTMLElement) {
  let start: PointerEvent | undefined;
  box.onpointerdown = (event) => {
    start = event;
  };
  box.onpointermove = (event) => {
    if (start?.pointerId !== event.pointerId) return;
    if (Math.hypot(event.clientX - start.clientX, event.clientY - start.clientY) < SWIPE) return;
    // The map captures the pointer, so the buttons get neither its movement nor a click.
    cv()?.dispatchEvent(new PointerEvent('pointerdown', start));
    start = undefined;
  };
  box.onpointerup =
    box.onpointercancel =
    box.onpointerleave =
      () => {
        start = undefined;
      };
}

export function install() {
  pkRotUi();
  worldArrived.after('turn buttons', pkRotUi);
  window.addEventListener('keydown', (event) => {
    const direction = { q: -1, e: 1 }[event.key.toLowerCase()];
    if (!direction || event.ctrlKey || event.metaKey || event.altKey) return;
    if (isKeyFor('zezo', event) && mapCanTurn()) mapRotate(direction);
  });
}
