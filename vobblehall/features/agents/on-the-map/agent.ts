import { zezoT } from '../../../core/language/language.ts';
import type { Label } from '../../../map/labels/labels.ts';
import { textHash } from '../../../map/plots/hash.ts';

/** How an agent looks, whether it has a job or belongs to the Agent Network. */
export interface Face {
  key: string;
  name: string;
  emoji: string;
  color: string;
}

/** A stable number for each agent, which keeps their animations out of step. */
export function numberOf(key: string) {
  return Math.abs(textHash(key) | 0);
}

const FONT = '800 10px "DM Sans", sans-serif';

export function nameLabel({ emoji, name, color }: Face, role: string): Label {
  return { text: `${emoji} ${name} · ${zezoT(role)}`, font: FONT, ink: '#fff', box: color, dot: color };
}

export function speech(text: string): Label {
  return {
    text: zezoT(text),
    font: '700 10px "DM Sans", sans-serif',
    ink: '#1b1720',
    box: 'rgba(255,255,255,.95)',
  };
}
