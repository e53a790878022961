import { el } from '../shared/elements.ts';
import { pictureOf } from './item-tile.ts';

/** Fills an empty place with a picture of what will be there, and an explanation. */
export function nothingYet(body: HTMLElement, picture: string, text: string) {
  const row = el('p', 'cnone');
  row.append(pictureOf(picture), el('span', null, text));
  body.append(row);
}
