import { signedIn } from '../corner/calls.ts';

/** The name under which the player may write: only X vouches for names here. */
export function speaker() {
  const player = signedIn();
  return player?.kind === 'email' ? undefined : player?.handle;
}
