import type { MusicTrack } from '../../../../../records/creations/tunes.ts';
import { CRM, crPlay } from './player.ts';

declare module '../../../../../records/creations/creation.ts' {
  interface CreationData {
    mus?: MusicTrack;
  }
}

/** Plays or stops a tune. The button shows what the next press does. */
export function togglePlayback(button: HTMLButtonElement, tune: MusicTrack | undefined) {
  if (button.ariaPressed === 'true') return CRM.stop?.();
  if (!tune) return;
  crPlay(tune, (step) => {
    const isPlaying = String(step >= 0);
    if (button.ariaPressed === isPlaying) return;
    button.ariaPressed = isPlaying;
    button.textContent = step >= 0 ? '■' : '▶';
  });
}
