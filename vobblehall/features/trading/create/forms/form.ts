/*
 * Provides the common frame of the forms for creating things, and the fields inside them. A submit
 * passes through the checks here before `send` gets the button, the message line and the form's
 * own request. The ids of the button and the message derive from `Sending.id`, so `fund` gives
 * `fundgo` and `fundmsg`.
 */
import { el } from '../../../../shared/elements.ts';
import { reportInvalidNumber } from '../../../../shared/number-input.ts';
import { needName } from '../../need-name.ts';
import { send } from '../send.ts';

interface Sending {
  button: string;
  id: string;
  /** Shown while sending. */
  wait?: string;
  /** Shown after unknown failures, and if the player has reached the limit. */
  otherwise: string;
  full?: string;
  /** Returns what the player still has to fill in. */
  missing?(): string | undefined;
  /** Returns the success message. */
  send(): Promise<string>;
}

export function formOf(id: string, title: string, note: string, parts: HTMLElement[], sending: Sending) {
  const form = el('form', 'cbox cxform');
  form.id = id;
  const heading = el('h3', null, `${title} `);
  heading.append(el('small', null, note));
  const button = el('button', 'btn', sending.button);
  button.id = `${sending.id}go`;
  const message = el('p');
  Object.assign(message, { id: `${sending.id}msg`, role: 'status' });
  form.append(heading, ...parts, button, message);
  form.onsubmit = (event) => {
    event.preventDefault();
    // The name is checked first, and nothing is sent until both checks pass. `missing` is then
    // asked at each submit, so it sees the current fields.
    if (!needName(message) || reportInvalidNumber(form)) return;
    const { wait, otherwise, full } = sending;
    return send({ button, message, wait, otherwise, full, missing: sending.missing?.() }, sending.send);
  };
  return form;
}

export function fieldOf(label: string, field: HTMLElement) {
  const row = el('label', 'cfield');
  row.append(el('span', null, label), field);
  return row;
}

/**
 * Values in `more` come last and so replace the defaults.
 */
export function inputOf(id: string, placeholder: string, more: Partial<HTMLInputElement> = {}) {
  return Object.assign(el('input'), { id, placeholder, autocomplete: 'off', ...more } as object);
}

export function textOfLines(id: string, label: string, placeholder: string, maxLength: number) {
  const area = Object.assign(el('textarea'), { id, placeholder, maxLength, rows: 3 });
  const row = fieldOf(label, area);
  const count = el('small', 'cxcount');
  // Five typed characters of 240 show as 5/240.
  const show = () => (count.textContent = `${area.value.length}/${maxLength}`);
  area.oninput = show;
  show();
  row.querySelector('span')?.append(count);
  // Setting a value by script fires no input event, so the counter has to be updated here.
  const clear = () => {
    area.value = '';
    show();
  };
  return { row, area, clear };
}
