import { handle } from '../../core/player.ts';
import { sayFailed } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';

/**
 * Fills a part of a screen with what the server tells, asked anew each time. What the player was told before is there
 * meanwhile, and stays if the server can't be reached.
 */
export function readAnew<T>(
  ask: () => Promise<T>,
  show: (part: HTMLElement, answer: T) => void,
  failure: string,
) {
  let known: { who: string | null; answer: T } | undefined;
  return async function fill(part: HTMLElement) {
    const who = handle();
    if (known?.who !== who) known = undefined;
    part.replaceChildren();
    if (known) show(part, known.answer);
    else part.append(el('p', 'cnone', 'Loading…'));
    const answer = await ask().catch(() => undefined);
    if (handle() !== who) return;
    if (answer !== undefined) {
      known = { who, answer };
      part.replaceChildren();
      show(part, answer);
      return;
    }
    const note = el('div');
    sayFailed(note, failure, () => fill(part));
    if (known) part.prepend(note);
    else part.replaceChildren(note);
  };
}
