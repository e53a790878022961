import { refuse } from '../../../map/sync/refusing.ts';
import { el } from '../../../shared/elements.ts';
import { nameIn } from '../../../shared/format.ts';

interface PlayerField {
  /** What stands in the empty field. */
  hint: string;
  label?: string;
  value?: string;
  /** Keeps what stands there for when the panel is built anew, where it began with a value. */
  keep?(typed: string): void;
  /** On the button, which hands itself over. */
  text: string;
  classes?: string;
  go(player: string, button: HTMLButtonElement): unknown;
}

/** Adds a field for the name of another player, with what is to be done with them. */
export function playerField(
  box: HTMLElement,
  { hint, label = hint, value = '', keep, text, classes = 'btn sm ghost', go }: PlayerField,
) {
  const form = el('form', 'cwith');
  const field = el('label', 'cfield');
  const name = el('input');
  Object.assign(name, { placeholder: hint, maxLength: 40, value, autocomplete: 'off' });
  name.ariaLabel = label;
  name.oninput = () => keep?.(name.value);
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
