import type { HqAgent } from '../../../../records/agents/hire.ts';
import { el } from '../../../shared/elements.ts';

function initials(name: string) {
  const letters = name.split(/\s+/).map(([letter = '']) => letter);
  return letters.join('').slice(0, 2).toUpperCase() || '?';
}

export function adviserFace({ name, color }: Pick<HqAgent, 'name' | 'color'>) {
  const face = el('span', 'agface', initials(name));
  face.style.backgroundColor = color;
  face.ariaHidden = 'true';
  return face;
}

export function statsOf({ done, followed, rating }: HqAgent) {
  const parts = [`${done.toLocaleString('en-US')} done`];
  if (rating) parts.push(`${rating}/5`);
  if (followed) parts.push(`${followed.toLocaleString('en-US')} followed`);
  return parts.join(' · ');
}
