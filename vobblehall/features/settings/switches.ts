import { choiceOf } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';

interface Row {
  title: string;
  text: string;
  isOn: boolean;
}

/** Adds a switch. It applies at once. If a change fails, `change` has to switch it back. */
export function switchRow(
  box: HTMLElement,
  { title, text, isOn }: Row,
  change: (isOn: boolean, input: HTMLInputElement) => unknown,
) {
  const row = el('label', 'ccheck cswitch');
  const input = el('input');
  input.type = 'checkbox';
  input.role = 'switch';
  input.checked = isOn;
  input.onchange = () => void change(input.checked, input);
  row.append(wordsOf(title, text), input);
  box.append(row);
}

export function choiceRow<Value extends string>(
  box: HTMLElement,
  { title, text }: Omit<Row, 'isOn'>,
  choices: Record<Value, string>,
  chosen: Value,
  choose: (value: Value) => void,
) {
  const entries = Object.entries(choices) as [Value, string][];
  const bar = choiceOf(title, entries, chosen, choose);
  box.append(wordsOf(title, text), bar);
  return bar;
}

function wordsOf(title: string, text: string) {
  const description = el('span');
  description.append(el('b', null, title), el('small', null, text));
  return description;
}
