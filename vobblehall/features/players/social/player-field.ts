import { refuse } from '../../../map/sync/refusing.ts';
import { el } from '../../../shared/elements.ts';
import { nameIn } from '../../../shared/format.ts';

interface PlayerField {
  hint: string;
  label?: string;
  value?: string;
  /** Called on every input, to keep the text for when the panel is rebuilt. */
  onChange?(typed: string): void;
  text: string;
  classes?: string;
  go(player: string, button: HTMLButtonElement): unknown;
}

export function playerField(
  box: HTMLElement,
  { hint, label = hint, value = '', onChange, text, classes = 'btn sm ghost', go }: PlayerField,
) {
  const form = el('form', 'cwith');
  const field = el('label', 'cfield');
  const name = el('input');
  Object.assign(name, { placeholder: hint, maxLength: 40, value, autocomplete: 'off' });
  name.ariaLabel = label;
  name.oninput = () => onChange?.(name.value);
  field.append(name);
  const button = el('button', classes, text);
  form.append(field, button);
  form.onsubmit = (event) => {
    event.preventDefault();
    if (!name.value.trim()) return name.focus();
    const player = nameIn(name.value);
    if (player) void go(player, button);
    else refuse('no_player');
  };
  box.append(form);
}
