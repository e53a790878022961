/*
 * Builds two buttons that act as one switch, and reports each click to the caller through choose.
 */
import { el } from '../../../shared/elements.ts';

/** Adds the choice between a clan that anybody can join and one that is asked. */
export function openSwitch(
  parent: HTMLElement,
  isOpen: boolean,
  titles: [open: string, closed: string],
  choose: (isOpen: boolean) => void,
) {
  const row = el('div', 'cseg');
  row.role = 'group';
  row.ariaLabel = 'Who can join';
  // The first button stands for open, so the order of the titles matters.
  const mark = (chosen: boolean) => {
    for (const [index, button] of [...row.children].entries()) {
      const isOn = chosen === (index === 0);
      button.classList.toggle('on', isOn);
      button.ariaPressed = String(isOn);
    }
  };
  for (const title of titles) {
    const button = el('button', null, title);
    button.type = 'button';
    button.onclick = () => {
      // The title tells the buttons apart, so the two titles must differ.
      const chosen = title === titles[0];
      mark(chosen);
      choose(chosen);
    };
    row.append(button);
  }
  // Shows the starting choice without calling choose.
  mark(isOpen);
  parent.append(row);
}
