import { signIn } from '../../../core/identity/sign-in.ts';
import { el } from '../../../shared/elements.ts';
import { withX } from '../../../shared/x-logo.ts';

/** For players who signed in by e-mail. */
export const ONLY_X = 'Clans are for traders signed in with X.';

/** For players who aren't signed in with X. */
export function signInButton(parent: HTMLElement, text = 'Sign in with X') {
  const button = withX(el('button', 'btn', text));
  button.type = 'button';
  button.onclick = signIn;
  parent.append(button);
}
