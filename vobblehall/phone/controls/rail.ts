import { el } from '../../shared/elements.ts';
import { tapped } from '../feedback.ts';

/** Tools of the map. Zooming by two fingers doesn't work with a single thumb. */
const buttons = [
  ['🎯', 'My empire', 'me'],
  ['−', 'Zoom out', 'out'],
  ['+', 'Zoom in', 'in'],
] as const;

/** Adds tools within reach of the thumb. All others are in the map's drawer. */
export function rail(map: HTMLElement) {
  const column = el('div', 'carail');
  column.id = 'carail';
  for (const [icon, label, tool] of buttons) {
    const button = el('button', 'carb', icon);
    button.ariaLabel = label;
    button.title = label;
    button.onclick = () => {
      tapped();
      document.querySelector<HTMLElement>(`#ctools [data-z="${tool}"]`)?.click();
    };
    column.append(button);
  }
  map.append(column);
}
