import { el } from '../../shared/elements.ts';
import { tapped } from '../feedback.ts';

/** Each with the map's tool behind it. Two fingers zoom too, but a thumb alone can't. */
const buttons = [
  ['🎯', 'My empire', 'me'],
  ['−', 'Zoom out', 'out'],
  ['+', 'Zoom in', 'in'],
] as const;

/** The map's tools for the thumb. The others wait in the map's drawer. */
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
