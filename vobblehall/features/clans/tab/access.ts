import { signIn } from '../../../core/identity/sign-in.ts';
import { el } from '../../../shared/elements.ts';
import { withX } from '../../../shared/x-logo.ts';

/** For whoever has an account by email. */
export const ONLY_X = 'Clans are for traders signed in with X.';

/** Adds the way into a clan for whoever isn't signed in with X. */
export function signInButton(parent: HTMLElement, text = 'Sign in with X') {
  const button = withX(el('button', 'btn', text));
  button.type = 'button';
  button.onclick = signIn;
  parent.append(button);
}
