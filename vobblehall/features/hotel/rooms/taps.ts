import { canStand } from '../../../../records/hotel.ts';
import type { Tile } from './path.ts';
import type { Stay } from './sync.ts';
import { onScreen, tileUnder, type View } from './view.ts';

/** Pixels after which a press is a push. */
const PUSH = 6;
/** How far around the feet somebody is pressed, in the room's units. */
const BODY = { aside: 16, up: 74, down: 4 };

interface Taps {
  walk(tile: Tile): void;
  meet(handle: string): void;
}

/** Lets the player walk, meet others, and push the room aside. Gives the tile under the mouse. */
export function watchTaps(canvas: HTMLCanvasElement, view: View, current: () => Stay, { walk, meet }: Taps) {
  let pressed: { x: number; y: number; from: Tile; isPush: boolean } | undefined;
  let wasPush = false;
  let hovered: Tile | undefined;

  canvas.onpointerdown = ({ clientX: x, clientY: y, pointerId }) => {
    pressed = { x, y, from: { ...view.pushed }, isPush: false };
    canvas.setPointerCapture(pointerId);
  };
  canvas.onpointermove = ({ clientX, clientY, offsetX, offsetY, pointerType }) => {
    if (pressed) {
      const [x, y] = [clientX - pressed.x, clientY - pressed.y];
      pressed.isPush ||= Math.abs(x) + Math.abs(y) > PUSH;
      if (pressed.isPush) view.pushed = { x: pressed.from.x + x, y: pressed.from.y + y };
    }
    const tile = tileUnder(view, { x: offsetX, y: offsetY });
    hovered = pointerType === 'mouse' && canStand(current().room, tile.x, tile.y) ? tile : undefined;
    canvas.style.cursor = hovered || guestAt(offsetX, offsetY) ? 'pointer' : '';
  };
  canvas.onpointerleave = () => {
    hovered = undefined;
  };
  canvas.onpointercancel = () => {
    pressed = undefined;
  };
  canvas.onpointerup = () => {
    wasPush = Boolean(pressed?.isPush);
    pressed = undefined;
  };
  // Nothing follows a click: one on a phone would else press a button of the menu that has just opened under it.
  canvas.onclick = ({ offsetX, offsetY }) => {
    if (wasPush) return;
    const guest = guestAt(offsetX, offsetY);
    if (guest) return meet(guest);
    const tile = tileUnder(view, { x: offsetX, y: offsetY });
    // The room follows the player again.
    view.pushed = { x: 0, y: 0 };
    if (canStand(current().room, tile.x, tile.y)) walk(tile);
  };

  /** The nearest of those who are there. */
  function guestAt(x: number, y: number) {
    const under = [...current().guests.values()].filter((guest) => {
      const feet = onScreen(view, guest.x + 0.5, guest.y + 0.5);
      const { scale } = view;
      const isBeside = Math.abs(x - feet.x) < BODY.aside * scale;
      return isBeside && y > feet.y - BODY.up * scale && y < feet.y + BODY.down * scale;
    });
    return under.sort((one, other) => other.x + other.y - one.x - one.y)[0]?.h;
  }

  return () => hovered;
}
