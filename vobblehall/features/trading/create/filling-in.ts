import { $ } from '../../../shared/elements.ts';
import { CX } from './state.ts';

/** Milliseconds without typing after which the player has stopped. */
const IDLE_MS = 50_000;
let typedAt = 0;

export function watchTyping() {
  for (const event of ['input', 'focusin'])
    $('create')?.addEventListener(event, () => {
      typedAt = Date.now();
    });
}

/**
 * Whether the player is filling in a field, which must not be redrawn. The focus alone may be left over from long ago.
 */
export function isFillingIn(place: HTMLElement | null) {
  const isInField = place?.querySelector(':is(input, select, textarea):focus');
  return Boolean(isInField) && !CX.isSending && Date.now() - typedAt < IDLE_MS;
}
