import { leaveDialog, showDialog } from '../../shared/dialog.ts';
import { el } from '../../shared/elements.ts';
import { reason } from './service.ts';

export interface Screen {
  tabs?: ScreenLink[];
  title: string;
  subtitle?: string;
  text?: string;
  fields?: Field[];
  action: string;
  /** Throws a `Mistake` that the player has to correct, or the backend's error. */
  submit(values: Record<string, string>): Promise<void> | void;
  hint?: string;
  link?: ScreenLink;
}

export interface Field extends Partial<Pick<HTMLInputElement, 'type' | 'placeholder' | 'value'>> {
  name: string;
  label: string;
  autocomplete: AutoFill;
  maxLength?: number;
  minLength?: number;
  hint?: string;
  /** Runs while the player is typing, and may change the hint. */
  watch?(input: HTMLInputElement, hint: HTMLElement): void;
}

/** A button that opens another screen. */
interface ScreenLink {
  text: string;
  here?: boolean;
  open(): void;
}

let dialog: HTMLDialogElement | undefined;

export function show(screen: Screen, message = '') {
  dialog ??= newDialog();
  dialog.replaceChildren(draw(screen, message));
  if (!dialog.open) showDialog(dialog);
  dialog.querySelector('input')?.focus();
}

export function close() {
  dialog?.close();
}

function newDialog() {
  const dialog = el('dialog', 'acm-bg');
  dialog.ariaLabel = 'KORLAN account';
  return dialog;
}

function draw(screen: Screen, message: string) {
  const form = el('form');
  form.noValidate = true;
  const button = el('button', 'btn', screen.action);
  const line = el('p', 'dn', message);
  line.role = 'alert';
  form.append(
    closeButton(),
    ...(screen.tabs ? [tabBar(screen.tabs)] : []),
    el('h3', null, screen.title),
    ...words('p', screen.subtitle, screen.text),
    ...(screen.fields ?? []).map(drawField),
    button,
    line,
    ...(screen.link ? [linkButton(screen.link, 'btn ghost sm')] : []),
    ...words('small', screen.hint),
  );
  // Hides the message once the player types again.
  form.oninput = () => {
    line.textContent = '';
  };
  form.onsubmit = async (event) => {
    event.preventDefault();
    if (button.ariaBusy) return;
    line.textContent = '';
    button.ariaBusy = 'true';
    try {
      await screen.submit(Object.fromEntries(new FormData(form)) as Record<string, string>);
    } catch (failure) {
      line.textContent = reason(failure);
    } finally {
      button.ariaBusy = null;
    }
  };
  return form;
}

function words(tag: 'p' | 'small', ...texts: (string | undefined)[]) {
  return texts.filter(Boolean).map((text) => el(tag, null, text));
}

function closeButton() {
  const button = el('button', 'btn ghost sm acm-x', '×');
  button.type = 'button';
  button.ariaLabel = 'Close';
  button.onclick = () => dialog && leaveDialog(dialog);
  return button;
}

function tabBar(tabs: ScreenLink[]) {
  const bar = el('div', 'cseg');
  for (const tab of tabs) {
    const button = linkButton(tab, tab.here ? 'on' : '');
    button.ariaPressed = String(Boolean(tab.here));
    bar.append(button);
  }
  return bar;
}

function linkButton({ text, open }: ScreenLink, classes: string) {
  const button = el('button', classes, text);
  button.type = 'button';
  button.onclick = open;
  return button;
}

function drawField({ label, hint, watch, value = '', ...properties }: Field) {
  const whole = el('label', 'cfield', label);
  const input = Object.assign(el('input'), { ...properties, defaultValue: value });
  const help = el('small', null, hint);
  input.oninput = () => watch?.(input, help);
  whole.append(input);
  if (hint) whole.append(help);
  return whole;
}
