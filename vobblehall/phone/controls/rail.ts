import { $, el } from '../../shared/elements.ts';
import { tapped } from '../feedback.ts';

/** Each with how the map's tool behind it is called. Two fingers zoom too, but a thumb alone can't. */
const buttons = [
  ['🗺️', 'Map layers', /layer/i],
  ['🏙️', 'Downtown', /Downtown/],
  ['🎯', 'My empire', /My empire/],
  ['−', 'Zoom out', /^−/],
  ['+', 'Zoom in', /^\+/],
] as const;

const made = new Map<HTMLElement, RegExp>();

function toolOf(name: RegExp) {
  const tools = [...($('ctools')?.querySelectorAll('button') ?? [])];
  return tools.find(({ textContent }) => name.test(textContent));
}

/** The map's tools for the thumb. */
export function rail(map: HTMLElement) {
  const column = el('div', 'carail');
  column.id = 'carail';
  for (const [icon, label, name] of buttons) {
    const button = el('button', 'carb', icon);
    button.ariaLabel = label;
    button.title = label;
    button.onclick = () => {
      tapped();
      toolOf(name)?.click();
    };
    made.set(button, name);
    column.append(button);
  }
  map.append(column);
  fitRail();
}

/** Some tools come with the data that they show. */
export function fitRail() {
  for (const [button, name] of made) button.hidden = !toolOf(name);
}
