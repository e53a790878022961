import { expect, test, vi } from 'vitest';
import { ask } from './ask.ts';
import { leaveDialog, showDialog } from './dialog.ts';

vi.mock('./ask.ts', () => ({ ask: vi.fn(async () => false) }));

function windowWith(value: string) {
  vi.stubGlobal('document', { body: { append() {} } });
  const dialog = {
    open: false,
    showModal: () => (dialog.open = true),
    close: () => (dialog.open = false),
    querySelectorAll: () => [{ value, defaultValue: 'Anna' }],
    dispatchEvent(event: Event) {
      Object.defineProperty(event, 'target', { value: dialog });
      dialog.oncancel(event);
      return !event.defaultPrevented;
    },
    oncancel: (_: Event) => {},
    onclick: (_: object) => {},
  };
  return dialog;
}

test.each([
  ['closes if nothing was written', 'Anna', false, 0],
  ['asks before it closes if something was written', 'What I wrote for half an hour', true, 1],
])('a window %s', (_, value, stays, questions) => {
  const ways = [
    (dialog: ReturnType<typeof windowWith>) => dialog.onclick({ target: dialog }),
    (dialog: ReturnType<typeof windowWith>) => leaveDialog(dialog as never),
  ];
  vi.mocked(ask).mockClear();
  for (const way of ways) {
    const dialog = windowWith(value);
    showDialog(dialog as never);
    way(dialog);
    expect(dialog.open).toBe(stays);
  }
  expect(ask).toHaveBeenCalledTimes(questions);
});
