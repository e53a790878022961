import { expect, test, vi } from 'vitest';
import { rpc } from '../../../core/backend.ts';
import { storeSignIn } from '../../../core/player.ts';
import { readMissions } from './missions.ts';

vi.mock('../../../core/backend.ts', () => ({ rpc: vi.fn() }));
vi.mock('../set-if.ts', () => ({ setIf: () => {} }));

test('missions stay visible after an error, and disappear with their player', async () => {
  const box = { hidden: true };
  vi.stubGlobal('document', { getElementById: () => box });
  const play = (handle: string) => storeSignIn({ at: 'token', rt: '', exp: 0, handle } as never);
  play('@anna');
  vi.mocked(rpc).mockResolvedValue([{}] as never);
  await readMissions();
  vi.mocked(rpc).mockRejectedValue(new Error('503'));
  await readMissions();
  expect(box.hidden).toBe(false);
  play('@ben');
  await readMissions();
  expect(box.hidden).toBe(true);
});
