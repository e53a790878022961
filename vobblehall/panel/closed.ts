import { refuse } from '../map/sync/refusing.ts';

/** Closes a button for now, by the code of a refusal. A press tells why, with the way to what is missing. */
export function closeFor(button: HTMLButtonElement, refusal: string | false | undefined) {
  if (!refusal) return;
  button.ariaDisabled = 'true';
  button.onclick = () => refuse(refusal);
}
