import { expect, test, vi } from 'vitest';
import { pkRotUi } from './turn-buttons.ts';

test('after a drag off the buttons, hovering over them does not move the map', () => {
  const dispatchEvent = vi.fn();
  const append = vi.fn();
  vi.stubGlobal('PointerEvent', class {});
  vi.stubGlobal('document', {
    createElement: () => ({ dataset: {}, append() {} }),
    getElementById: (id: string) => (id === 'ccv' ? { dispatchEvent } : null),
    querySelector: () => ({ append }),
  });
  pkRotUi();
  const [box] = append.mock.lastCall ?? [];
  const play = (kind: string, clientX: number, buttons: number) =>
    box[`onpointer${kind}`]?.({ pointerId: 1, clientX, clientY: 0, buttons });
  play('down', 2, 1);
  play('leave', -1, 1);
  play('move', 30, 0);
  expect(dispatchEvent).not.toHaveBeenCalled();
  play('down', 2, 1);
  play('move', 30, 1);
  expect(dispatchEvent).toHaveBeenCalledOnce();
});
