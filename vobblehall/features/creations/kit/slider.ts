/*
 * Builds a labelled range input that shows its value and passes it on as a number while it moves.
 */
import { el } from '../../../shared/elements.ts';

export function slider(
  name: string,
  { min, max, step, value }: { min: number; max: number; step: number; value: number },
  change: (value: number) => void,
) {
  const field = el('label', 'cslider');
  const output = el('b', null, value);
  const input = el('input');
  // The value comes last, as the input clamps it to the limits set so far: 150 would become 100
  // under the default maximum.
  Object.assign(input, { type: 'range', min, max, step, value });
  input.oninput = () => {
    output.textContent = input.value;
    change(input.valueAsNumber);
  };
  field.append(el('span', null, name), output, input);
  return field;
}
