import { expect, test, vi } from 'vitest';
import { storeSignIn } from '../../core/player.ts';
import { lastVisited, recordVisit } from './visited.ts';

test('recently opened screens are stored per player', () => {
  const device = new Map<string, string>();
  const getItem = (key: string) => device.get(key) ?? null;
  vi.stubGlobal('localStorage', { getItem, setItem: device.set.bind(device) });
  const entries = () => ['bank', 'cars'];
  const atHand = (handle: string) => {
    storeSignIn({ at: '', rt: '', exp: 0, handle });
    return lastVisited(entries);
  };
  atHand('@anna');
  recordVisit('cars', entries);
  expect(atHand('@anna')).toEqual(['cars']);
  expect(atHand('@ben')).toEqual([]);
});
