import { afterEach, expect, test, vi } from 'vitest';
import { toast } from './message.ts';
import { zezoNotify } from './notices.ts';

vi.mock(import('./message.ts'), async (original) => ({ ...(await original()), toast: vi.fn() as never }));
vi.mock(import('./sounds.ts'), async (original) => ({ ...(await original()), notifyPing: () => {} }));

afterEach(() => vi.unstubAllGlobals());

test('opening a notice closes the room that covers it', () => {
  const steps: string[] = [];
  const room = { hidePopover: () => steps.push('out of the room'), matches: () => false };
  vi.stubGlobal('HTMLDialogElement', class {});
  vi.stubGlobal('document', { hidden: false, querySelectorAll: () => [room] });
  zezoNotify('nNews', 'Your order ran', 0, { text: 'See it', press: () => steps.push('to the desk') });
  vi.mocked(toast).mock.calls[0]?.[2]?.press();
  expect(steps).toEqual(['out of the room', 'to the desk']);
});
