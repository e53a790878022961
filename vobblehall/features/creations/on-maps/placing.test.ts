import { afterEach, expect, test, vi } from 'vitest';
import type { Way } from '../../../core/message.ts';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

test('whoever has no room for a work is led out of the Builder Centre to land for it', async () => {
  await openCity({ player: '@anna' });
  const centre = { hidePopover: vi.fn(), matches: () => false };
  vi.stubGlobal('HTMLDialogElement', class {});
  document.querySelectorAll = (() => [centre]) as never;
  const { toast } = await import('../../../core/message.ts');
  let way: Way | undefined;
  toast.wrap('test', () => (_text, _isWritten, to) => {
    way = to;
  });
  const { crPlaceStart } = await import('./placing.ts');
  crPlaceStart({ id: 1, name: 'Villa', kind: 'house', data: {} } as never);
  way?.press();
  expect(centre.hidePopover).toHaveBeenCalledOnce();
});
