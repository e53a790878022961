import { $ } from '../../../shared/elements.ts';
import { CX } from './state.ts';

/** Whoever hasn't typed for so long isn't filling anything in, in milliseconds. */
const RESTING = 50_000;
let typedAt = 0;

export function noteTyping() {
  for (const event of ['input', 'focusin'])
    $('create')?.addEventListener(event, () => {
      typedAt = Date.now();
    });
}

/**
 * Prices and votes move on, but not under the player's fingers, unless they have sent what they filled in. A field keeps
 * the focus long after they have left it.
 */
export function isFillingIn(place: HTMLElement | null) {
  const isInField = place?.querySelector(':is(input, select, textarea):focus');
  return Boolean(isInField) && !CX.isSending && Date.now() - typedAt < RESTING;
}
