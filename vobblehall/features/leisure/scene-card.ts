import '../../../page/look/leisure/play.css';
import { everySecond } from '../../panel/each-second.ts';
import { el } from '../../shared/elements.ts';
import type { Size } from './play-window.ts';

const SIZE: Size = { wide: 360, high: 150 };

/** A card with a preview of a game. Callers add the button. */
export function sceneCard(
  title: string,
  line: string,
  draw: (surface: CanvasRenderingContext2D, size: Size) => void,
) {
  const card = el('section', 'cspot');
  const canvas = el('canvas');
  Object.assign(canvas, { width: 2 * SIZE.wide, height: 2 * SIZE.high });
  const surface = canvas.getContext('2d') as CanvasRenderingContext2D;
  const words = el('div');
  words.append(el('b', null, title), el('small', null, line));
  card.append(canvas, words);
  // Redraws regularly, as sprites may still be loading.
  everySecond(canvas, () => {
    surface.setTransform(2, 0, 0, 2, 0, 0);
    draw(surface, SIZE);
  });
  return card;
}
