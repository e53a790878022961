import { signIn } from '../../../core/identity/sign-in.ts';
import { handle, verified } from '../../../core/player.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { withX } from '../../../shared/x-logo.ts';

/** For whoever has an account by email. */
export const ONLY_X = 'Clans are for traders signed in with X.';

/** Signs in with X, which opens another account for whoever has one by email: they are asked first. */
export async function signInForClans() {
  const isSure =
    !verified() ||
    (await ask({
      title: 'Sign in with X?',
      text: `That opens another account, with a city of its own. ${handle()} stays as it is, and you can log in there again.`,
      yes: 'Go to X',
    }));
  if (isSure) signIn();
}

/** Adds the way into a clan for whoever isn't signed in with X. */
export function signInButton(parent: HTMLElement, text = 'Sign in with X') {
  const button = withX(el('button', 'btn', text));
  button.type = 'button';
  button.onclick = signInForClans;
  parent.append(button);
}
