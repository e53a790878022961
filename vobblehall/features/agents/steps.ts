import '../../../page/look/agents/steps.css';
import { el } from '../../shared/elements.ts';

export function stepList(steps: string[], next: number) {
  const list = el('ol', 'cxsteps');
  for (const [index, step] of steps.entries())
    list.append(el('li', index < next ? 'done' : index === next ? 'on' : null, step));
  return list;
}
