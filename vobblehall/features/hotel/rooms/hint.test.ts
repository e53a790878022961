import { expect, test, vi } from 'vitest';
import { storeSignIn } from '../../../core/player.ts';
import { showWalkingHint } from './hint.ts';

test('shows each player on a device how to walk, until they do', () => {
  const device = new Map<string, string>();
  const getItem = (key: string) => device.get(key) ?? null;
  vi.stubGlobal('localStorage', { getItem, setItem: device.set.bind(device) });
  vi.stubGlobal('document', { createElement: () => ({ remove() {} }) });
  const hints = (handle: string) => {
    const append = vi.fn();
    storeSignIn({ at: '', rt: '', exp: 0, handle });
    const walk = showWalkingHint({ append } as never);
    walk();
    return append.mock.calls.length;
  };
  expect(['@anna', '@anna', '@ben'].map(hints)).toEqual([1, 0, 1]);
});
