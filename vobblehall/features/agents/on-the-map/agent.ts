import { zezoT } from '../../../core/language/language.ts';
import { verified } from '../../../core/player.ts';
import type { Sign } from '../../../map/labels/signs.ts';
import { textHash } from '../../../map/plots/hash.ts';
import { ZEZO } from '../../../map/state.ts';

/** What is seen of an agent, whatever it does. */
export interface Face {
  key: string;
  name: string;
  emoji: string;
  color: string;
}

/** Guests look around. Whoever has just begun plays for the first rent, and is told of agents later. */
export function knowsAgents() {
  return !verified() || Boolean(ZEZO.me?.earned);
}

/** Always the same for an agent, so that no two do everything in step. */
export function numberOf(key: string) {
  return Math.abs(textHash(key) | 0);
}

const FONT = '800 10px "DM Sans", sans-serif';

/** The sign over an agent. */
export function nameSign({ emoji, name, color }: Face, what: string): Sign {
  return { text: `${emoji} ${name} · ${zezoT(what)}`, font: FONT, ink: '#fff', box: color, dot: color };
}

export function speech(text: string): Sign {
  return {
    text: zezoT(text),
    font: '700 10px "DM Sans", sans-serif',
    ink: '#1b1720',
    box: 'rgba(255,255,255,.95)',
  };
}
