/** Name plates below the guests. They are HTML buttons, so that screen readers and keyboards can use them. */
import { el } from '../../../shared/elements.ts';
import { onScreen, type View } from '../../indoors/view.ts';
import { nameEl } from '../../players/social/name.ts';
import type { Guest } from './guests.ts';
import { type Box, easeLift, moveTo, separateBoxes } from './overlap.ts';

const PLATE_HEIGHT = 17;

interface Plate extends Box {
  element: HTMLButtonElement;
  /** Pixels that the plate is raised, to not overlap another name. */
  lift?: number;
}

export function namesOn(stage: HTMLElement, press: (handle: string) => void) {
  const plates = new Map<string, Plate>();

  function plateOf({ h, s, lv }: Guest, isMe: boolean) {
    const cached = plates.get(h);
    if (cached) return cached;
    const element = el('button', isMe ? 'hname mine' : 'hname');
    element.type = 'button';
    element.append(nameEl(h.slice(1), s));
    element.title = `Level ${lv}`;
    element.disabled = isMe;
    element.onclick = () => press(h);
    stage.append(element);
    const plate: Plate = { element, x: 0, y: 0, half: element.offsetWidth / 2, high: PLATE_HEIGHT };
    plates.set(h, plate);
    return plate;
  }

  return function move(view: View, guests: Guest[], me: string, seconds: number) {
    for (const guest of guests) {
      const feet = onScreen(view, guest.x + 0.5, guest.y + 0.5);
      Object.assign(plateOf(guest, guest.h === me), { x: feet.x, y: feet.y + 5 * view.scale + PLATE_HEIGHT });
    }
    for (const [h, { element }] of plates) {
      if (guests.some((guest) => guest.h === h)) continue;
      element.remove();
      plates.delete(h);
    }
    for (const [plate, lift] of separateBoxes([...plates.values()])) {
      plate.lift = easeLift(plate.lift ?? lift, lift, seconds);
      moveTo(plate.element, plate.x, plate.y - PLATE_HEIGHT - plate.lift);
    }
  };
}
