import { isUnderFinger } from '../../panel/press-guard.ts';

const drawn = new WeakMap<Element, string>();
/** By what each box was last to be filled: whatever waits for a finger may be older by the time it has left. */
const latest = new WeakMap<Element, () => (Node | string)[]>();

/** Fills a box anew when what it tells has changed, so that buttons and pictures stay while nothing has, or a finger is on them. */
export function setIf(box: Element | null, told: unknown, draw: () => (Node | string)[]) {
  const signature = JSON.stringify(told);
  if (!box) return;
  latest.set(box, draw);
  if (drawn.get(box) === signature) return;
  if (isUnderFinger(box, () => latest.get(box) === draw && setIf(box, told, draw))) return;
  drawn.set(box, signature);
  box.replaceChildren(...draw());
}
