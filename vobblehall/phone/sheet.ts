import { showDialog } from '../shared/dialog.ts';
import { el } from '../shared/elements.ts';

/** Shows a sheet. `fill` receives its body, and a function that closes it. */
export function sheet(
  title: string,
  fill: (body: HTMLElement, close: () => void) => void,
  closed?: () => void,
) {
  const dialog = el('dialog', 'casheet');
  dialog.ariaLabel = title;
  const close = () => dialog.close();
  const head = el('header', 'cashead');
  const leave = el('button', 'btn ghost sm casx', '✕');
  leave.ariaLabel = 'Close';
  leave.onclick = close;
  head.append(el('h3', null, title), leave);
  const body = el('div', 'casbody');
  fill(body, close);
  dialog.append(head, body);
  showDialog(dialog);
  dialog.addEventListener('close', () => closed?.());
  return close;
}

export function section(body: HTMLElement, caption: string) {
  const part = el('section', 'cbox');
  part.append(el('small', null, caption));
  body.append(part);
  return part;
}

export function button(part: HTMLElement, text: string, press: () => void, classes = 'btn') {
  const element = el('button', classes, text);
  element.type = 'button';
  element.onclick = press;
  part.append(element);
  return element;
}
