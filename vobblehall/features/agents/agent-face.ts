import '../../../page/look/agents/agent.css';
import { el } from '../../shared/elements.ts';

/** An agent's picture in the panel. */
export function agentFace({ emoji, color }: { emoji: string; color: string }) {
  const face = el('span', 'caface', emoji);
  face.dataset.noicon = '';
  face.style.setProperty('--hue', color);
  return face;
}

/** An agent's name, as its player has written it. */
export function agentName(name: string) {
  const title = el('b', null, name);
  title.translate = false;
  return title;
}
