import { expect, test, vi } from 'vitest';
import { isWritten } from '../../../../shared/dialog.ts';
import { planning } from '../../../contests/whats-on/planning.ts';
import { showNewAgent } from './new-agent.ts';

vi.mock('../../agent-face.ts', () => ({ agentFace() {} }));
vi.mock('./job-buttons.ts', () => ({ jobButtons() {} }));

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

test.each([
  ['the name of an agent', (part: HTMLElement) => showNewAgent(part, { agents: [] } as never), 'Bob'],
  [
    'the time of a meetup',
    (part: HTMLElement) => planning(part, {} as never, async () => {}),
    '2999-01-01T12:00',
  ],
])('%s counts as input to keep when the panel is rebuilt', (_, build, text) => {
  let made: Field[] = [];
  const inputs = () => made.filter(({ tag }) => tag === 'input');
  const isBegun = () => {
    made = [];
    build(new Field() as never);
    return isWritten({ querySelectorAll: inputs } as never);
  };
  vi.stubGlobal('document', { createElement: (tag: string) => made[made.push(new Field(tag)) - 1] });
  expect(isBegun()).toBe(false);
  for (const input of inputs()) input.value = text;
  for (const { oninput, onchange } of made) {
    oninput();
    onchange();
  }
  expect(isBegun()).toBe(true);
});
