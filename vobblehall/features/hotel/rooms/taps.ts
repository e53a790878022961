import { canStand } from '../../../../records/hotel.ts';
import type { Tile } from '../../indoors/path.ts';
import { type Point, watchPresses } from '../../indoors/presses.ts';
import { onScreen, tileUnder, type View } from '../../indoors/view.ts';
import type { Stay } from './sync.ts';

/** How far around the feet somebody is pressed, in the room's units. */
const BODY = { aside: 16, up: 74, down: 4 };

interface Taps {
  walk(tile: Tile): void;
  meet(handle: string): void;
}

/** Lets the player walk, meet others, and push the room aside. Gives the tile under the mouse. */
export function watchTaps(canvas: HTMLCanvasElement, view: View, current: () => Stay, { walk, meet }: Taps) {
  let hovered: Tile | undefined;

  watchPresses(canvas, view, {
    over(point, isMouse) {
      const tile = point && tileUnder(view, point);
      hovered = isMouse && tile && canStand(current().room, tile.x, tile.y) ? tile : undefined;
      return Boolean(hovered || (point && guestAt(point)));
    },
    press(point) {
      const guest = guestAt(point);
      if (guest) return meet(guest);
      const tile = tileUnder(view, point);
      // The room follows the player again.
      view.pushed = { x: 0, y: 0 };
      if (canStand(current().room, tile.x, tile.y)) walk(tile);
    },
  });

  /** The nearest of those who are there. */
  function guestAt({ x, y }: Point) {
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
