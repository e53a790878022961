import { type AvatarLook, LOOK } from '../../../../records/players/looks.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { lookDraw } from './figure/figure.ts';

/** Choices that aren't colours are shown on a figure. */
const ROWS: [label: string, field: keyof AvatarLook, choices: readonly string[], meant?: string][] = [
  ['Skin', 'skin', LOOK.skin],
  ['Hair', 'hair', LOOK.hair],
  ['Hair colour', 'hairc', LOOK.hairc],
  // The tab "Top" is about ranks.
  ['Top', 'top', LOOK.top, 'Tops'],
  ['Top colour', 'topc', LOOK.topc],
  ['Trousers', 'legsc', LOOK.legsc],
  ['Shoes', 'shoec', LOOK.shoec],
  ['Extra', 'acc', LOOK.acc],
];
/** These fields store the colour itself. The others store the index of the choice. */
const COLOURS = ['hairc', 'topc', 'legsc', 'shoec'];
/** The part of the figure that shows the difference: its middle above the soles, and the visible height. */
const PARTS = new Map<string, [middle: number, seen: number]>([
  ['hair', [17.4, 10]],
  ['top', [10.6, 10]],
  ['acc', [13.4, 14]],
]);
const SIZE = 112;

/**
 * Adds a row of choices for each field of a look, or only for `fields`. Calls `chosen` after each choice. Returns a
 * function that updates the rows.
 */
export function choiceRows(
  parent: HTMLElement,
  look: AvatarLook,
  chosen: () => void,
  fields?: readonly (keyof AvatarLook)[],
) {
  const visible = ROWS.filter(([, field]) => fields?.includes(field) ?? true);
  const repaints = visible.flatMap(([label, field, choices, meaning = label]) => {
    const row = el('div', 'cchoices');
    row.role = 'group';
    row.ariaLabel = label;
    row.dataset.meantMark = meaning;
    const title = el('h4', null, label);
    title.dataset.meant = meaning;
    parent.append(title, row);
    return choices.map((choice, index) => {
      const value = COLOURS.includes(field) ? choice : index;
      const button = el('button');
      button.type = 'button';
      const isColour = choice.startsWith('#');
      if (isColour) {
        button.style.setProperty('--fill', choice);
        button.ariaLabel = `${label} ${index + 1}`;
      }
      const picture = isColour ? undefined : button.appendChild(el('canvas'));
      if (picture) button.append(choice);
      button.onclick = () => {
        Object.assign(look, { [field]: value });
        chosen();
      };
      row.append(button);
      return () => {
        button.ariaPressed = `${look[field] === value}`;
        if (picture) paint(picture, { ...look, [field]: value }, PARTS.get(field));
      };
    });
  });
  return () => {
    for (const repaint of repaints) repaint();
  };
}

function paint(picture: HTMLCanvasElement, look: AvatarLook, [middle = 0, height = 0] = [10, 24]) {
  Object.assign(picture, { width: SIZE, height: SIZE });
  const surface = picture.getContext('2d') as Surface;
  const scale = SIZE / height;
  surface.setTransform(scale, 0, 0, scale, SIZE / 2, SIZE / 2 + middle * scale);
  inLight(DAYENV, () => lookDraw(surface, 0, 0, 0, look, null, true));
}
