import { refuse } from '../map/sync/refusing.ts';

/** Disables a button by the code of a refusal. A press explains it, and leads to what is missing. */
export function disableFor(button: HTMLButtonElement, refusal: string | false | undefined) {
  if (!refusal) return;
  button.ariaDisabled = 'true';
  button.onclick = () => refuse(refusal);
}
