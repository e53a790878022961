import { ARROWS } from '../../kit/arrows.ts';
import { followPointer, type StrokeHandler } from '../painting/hand.ts';
import type { Easel } from './easel.ts';
import { fitOf } from './photo.ts';
import { photoBox, SIDE } from './scene.ts';
import { resize, stickerAt } from './stickers.ts';

/** Pixels per press of an arrow key. */
const STEP = 8;

interface EditEvents {
  /** Called when a sticker is selected, or none. */
  picked(): void;
  changed(): void;
}

/** Moves stickers, or else the photo within its frame. Works with fingers and with keys. */
export function touchable(easel: Easel, { picked, changed }: EditEvents) {
  const { canvas } = easel;
  let last = { x: 0, y: 0 };
  const hand: StrokeHandler = {
    press(at) {
      last = at;
      easel.picked = stickerAt(easel.scene.stickers, at.x * SIDE, at.y * SIDE) ?? null;
      picked();
      return Boolean(easel.picked ?? easel.photo);
    },
    move(places) {
      const at = places.at(-1) ?? last;
      moveBy((at.x - last.x) * SIDE, (at.y - last.y) * SIDE);
      last = at;
    },
    lift() {},
  };

  function moveBy(across: number, down: number) {
    if (easel.picked) {
      const onPicture = (place: number) => Math.min(SIDE, Math.max(0, place));
      easel.picked.x = onPicture(easel.picked.x + across);
      easel.picked.y = onPicture(easel.picked.y + down);
      easel.follow();
    } else if (!movePhoto(easel, across, down)) return;
    changed();
  }

  followPointer(canvas, hand);
  canvas.tabIndex = 0;
  canvas.role = 'application';
  canvas.ariaLabel =
    'Your picture. Enter picks the next sticker, arrows move it, plus and minus change its size, Delete removes it.';
  canvas.onkeydown = (event) => {
    const step = ARROWS.get(event.key);
    if (step) moveBy(STEP * step[0], STEP * step[1]);
    else if (event.key === 'Enter' || event.key === ' ') pickNext();
    else if (event.key === '+' || event.key === '-') scale(event.key === '+' ? 1.2 : 1 / 1.2);
    else if (event.key === 'Delete' || event.key === 'Backspace') remove();
    else return;
    event.preventDefault();
  };

  function pickNext() {
    const { stickers } = easel.scene;
    easel.picked = stickers[easel.picked ? stickers.indexOf(easel.picked) + 1 : 0] ?? null;
    picked();
  }
  function scale(times: number) {
    if (!easel.picked) return;
    resize(easel.picked, times);
    easel.show();
    changed();
  }
  function remove() {
    const { picked: removed, scene } = easel;
    if (!removed) return;
    scene.stickers = scene.stickers.filter((one) => one !== removed);
    easel.picked = null;
    picked();
    changed();
  }
  return { scale, remove };
}

/** Moves the visible part of a photo. Returns false if the photo can't move any further. */
function movePhoto({ photo, scene, show }: Easel, across: number, down: number) {
  if (!photo) return false;
  const { beyond } = fitOf(photo, photoBox(scene));
  const moved = (part: number, by: number, room: number) =>
    room > 1 ? Math.min(1, Math.max(0, part - by / room)) : part;
  const [x, y] = scene.part;
  scene.part = [moved(x, across, beyond[0]), moved(y, down, beyond[1])];
  if (scene.part[0] === x && scene.part[1] === y) return false;
  show('ground');
  return true;
}
