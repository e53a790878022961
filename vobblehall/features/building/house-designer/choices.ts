import { el } from '../../../shared/elements.ts';

type Entry<Value> = readonly [value: Value, label: string];

/** A row of buttons of which one is chosen. */
export function choiceOf<Value>(
  title: string,
  entries: readonly Entry<Value>[],
  chosen: Value,
  choose: (value: Value) => void,
) {
  const row = el('div', 'cseg');
  row.role = 'group';
  row.ariaLabel = title;
  const buttons = entries.map(([value, label]) => {
    const button = el('button', null, label);
    button.type = 'button';
    button.onclick = () => {
      mark(value);
      choose(value);
    };
    return button;
  });
  const mark = (picked: Value) => {
    for (const [index, button] of buttons.entries()) {
      const isOn = entries[index]?.[0] === picked;
      button.classList.toggle('on', isOn);
      button.ariaPressed = String(isOn);
    }
  };
  mark(chosen);
  row.append(...buttons);
  return row;
}

/** The same for colours. */
export function colourChoice(
  title: string,
  colours: string[],
  chosen: string,
  choose: (colour: string) => void,
) {
  const entries = colours.map((colour, index) => [colour, `${title} ${index + 1}`] as const);
  const row = choiceOf(title, entries, chosen, choose);
  row.className = 'cpaints';
  for (const [index, button] of [...row.querySelectorAll('button')].entries()) {
    button.ariaLabel = button.textContent;
    button.textContent = '';
    button.style.background = colours[index] ?? '';
  }
  return row;
}
