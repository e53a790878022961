import { isUnderFinger } from '../../panel/press-guard.ts';

const drawn = new WeakMap<Element, string>();

/** Fills a box anew when what it tells has changed, so that buttons and pictures stay while nothing has, or a finger is on them. */
export function setIf(box: Element | null, told: unknown, draw: () => (Node | string)[]) {
  const signature = JSON.stringify(told);
  if (!box || drawn.get(box) === signature) return;
  if (isUnderFinger(box, () => setIf(box, told, draw))) return;
  drawn.set(box, signature);
  box.replaceChildren(...draw());
}
