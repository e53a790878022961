import { el } from '../../shared/elements.ts';
import { tapFeedback } from '../feedback.ts';

/** Tools of the map, with the buttons that they press. */
const buttons = [
  ['🎯', 'My empire', '[data-z="me"]'],
  ['🏙️', 'Downtown', '[data-z="dt"]'],
  ['🗺️', 'Map layers', '#clayer'],
] as const;

/** Adds the most used tools below the player's picture. All others are in the map's drawer. */
export function rail(map: HTMLElement) {
  const column = el('div', 'carail');
  column.id = 'carail';
  for (const [icon, label, tool] of buttons) {
    const button = el('button', 'carb', icon);
    button.ariaLabel = label;
    button.title = label;
    button.onclick = () => {
      tapFeedback();
      map.querySelector<HTMLElement>(tool)?.click();
    };
    column.append(button);
  }
  map.append(column);
}
