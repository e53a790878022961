import { signedIn } from '../corner/calls.ts';

/** The name under which the player may write, which needs an account on X. */
export function speaker() {
  const player = signedIn();
  return player?.kind === 'email' ? undefined : player?.handle;
}
