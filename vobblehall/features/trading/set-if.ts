import { isUnderFinger } from '../../panel/press-guard.ts';

const drawn = new WeakMap<Element, string>();
/** The latest content of each box. Delayed updates must not overwrite newer ones. */
const latest = new WeakMap<Element, () => (Node | string)[]>();

/**
 * Rebuilds a box if its data has changed. While the player is pressing something in it, waits until they have finished.
 */
export function setIf(box: Element | null, data: unknown, draw: () => (Node | string)[]) {
  const signature = JSON.stringify(data);
  if (!box) return;
  latest.set(box, draw);
  if (drawn.get(box) === signature) return;
  if (isUnderFinger(box, () => latest.get(box) === draw && setIf(box, data, draw))) return;
  drawn.set(box, signature);
  box.replaceChildren(...draw());
}
