/*
 * Builds a row of buttons and returns it with a function that marks the selected one. A click only
 * reports its value through the callback, so the highlight stays as it is until the caller runs
 * mark.
 */
import { el } from '../../../../shared/elements.ts';

/** A group of buttons, of which one is selected. */
export function buttonGroup<Value extends string>(
  title: string,
  names: Record<Value, string>,
  choose: (value: Value) => void,
) {
  const row = el('div', 'cseg');
  row.role = 'group';
  row.ariaLabel = title;
  const buttons = (Object.keys(names) as Value[]).map((value) => {
    const button = el('button', null, names[value]);
    button.type = 'button';
    button.value = value;
    button.onclick = () => choose(value);
    return button;
  });
  row.append(...buttons);
  /** Selects a value, and disables those that aren't available. */
  const mark = (chosen: Value, open: readonly Value[] = [chosen, ...(Object.keys(names) as Value[])]) => {
    for (const button of buttons) {
      const isOn = button.value === chosen;
      button.classList.toggle('on', isOn);
      button.ariaPressed = String(isOn);
      // Without a list of open values, the default contains all names, so no button is disabled.
      button.disabled = !open.includes(button.value as Value);
    }
  };
  return { row, mark };
}
