import '../../../page/look/agents/agent.css';
import { el } from '../../shared/elements.ts';

export function agentFace({ emoji, color }: { emoji: string; color: string }) {
  const face = el('span', 'caface', emoji);
  face.dataset.noicon = '';
  face.style.setProperty('--hue', color);
  return face;
}

/** Returns the name as an element that isn't translated. */
export function agentName(name: string) {
  const title = el('b', null, name);
  title.translate = false;
  return title;
}
