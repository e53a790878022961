import { expect, test, vi } from 'vitest';
import { isWritten } from '../../../shared/dialog.ts';
import { showPlanning } from './planning.ts';

/** Behaves like an input element: `value` is the default value until something is typed. */
class Field {
  defaultValue = '';
  written: string | undefined;
  oninput = () => {};
  onchange = () => {};
  constructor(readonly tag = '') {}
  append() {}
  replaceChildren() {}
  get value() {
    return this.written ?? this.defaultValue;
  }
  set value(text) {
    this.written = text;
  }
}

test('the time of a meetup counts as input to keep when the panel is rebuilt', () => {
  let created: Field[] = [];
  const inputs = () => created.filter(({ tag }) => tag === 'input');
  const isBegun = () => {
    created = [];
    showPlanning(new Field() as never, {} as never, async () => {});
    return isWritten({ querySelectorAll: inputs } as never);
  };
  vi.stubGlobal('document', { createElement: (tag: string) => created[created.push(new Field(tag)) - 1] });
  expect(isBegun()).toBe(false);
  for (const input of inputs()) input.value = '2999-01-01T12:00';
  for (const { oninput, onchange } of created) {
    oninput();
    onchange();
  }
  expect(isBegun()).toBe(true);
});
