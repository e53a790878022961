import { el } from '../../../../shared/elements.ts';
import { colourRow } from '../painting/colour-row.ts';
import { COLOURS } from './choices.ts';

export function colourChoices(choose: (colour: string) => void, mix: (colour: string) => void) {
  const { row, mark } = colourRow(COLOURS, choose);
  const mixer = el('input', 'cmixer');
  Object.assign(mixer, { type: 'color', ariaLabel: 'Colour', title: 'Colour' });
  mixer.oninput = () => mix(mixer.value);
  row.prepend(mixer);
  return {
    row,
    mark(colour: string) {
      mixer.value = colour;
      mark(colour);
    },
  };
}
