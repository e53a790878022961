import { coins } from '../../../panel/coins.ts';
import { el } from '../../../shared/elements.ts';

/** Adds figures side by side. Numbers are amounts of coins. */
export function figuresOf(box: HTMLElement, values: Record<string, number | string>) {
  const figures = el('div', 'cfigures');
  for (const [label, value] of Object.entries(values)) {
    const figure = el('div');
    figure.append(el('small', null, label), el('b', null, typeof value === 'number' ? coins(value) : value));
    figures.append(figure);
  }
  box.append(figures);
}
