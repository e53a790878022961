import { el } from '../shared/elements.ts';
import { pictureOf } from './item-tile.ts';

/** Shows what will be there one day, in a place that is still empty, and says how it comes there. */
export function nothingYet(body: HTMLElement, picture: string, text: string) {
  const place = el('p', 'cnone');
  place.append(pictureOf(picture), el('span', null, text));
  body.append(place);
}
