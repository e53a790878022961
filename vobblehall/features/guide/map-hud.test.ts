import { expect, test, vi } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import type { Goal } from '../../../records/guide/goals.ts';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../../map/state.ts';
import { cgHud } from './map-hud.ts';

test("the map shows no next step before the player's record has loaded", () => {
  const map = { append: vi.fn(), querySelector: () => null };
  vi.stubGlobal('document', {
    createElement: () => ({ append() {}, replaceChildren() {} }),
    querySelector: (selector: string) => (selector === '.cmapw' ? map : null),
  });
  vi.stubGlobal(
    'ResizeObserver',
    class {
      observe() {}
    },
  );
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@anna' });
  cgHud();
  expect(map.append).not.toHaveBeenCalled();
  ZEZO.me = { goals: [] as Goal[] } as MeRecord;
  cgHud();
  expect(map.append).toHaveBeenCalledOnce();
});
