import { expect, test, vi } from 'vitest';
import { toast } from '../../../core/message.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { showActions } from '../../players/social/who.ts';
import { guestMenu } from './guest-menu.ts';

vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('../../../map/sync/refusing.ts', () => ({ refuse: vi.fn() }));
vi.mock('../../players/social/who.ts', () => ({ showActions: vi.fn(), block: vi.fn() }));

test('asking for a trade explains how to close it, unless the message failed', async () => {
  vi.stubGlobal('document', { createElement: () => ({ append() {}, dataset: {} }) });
  const say = vi.fn(async () => {});
  guestMenu('@ben', { act() {}, say, close() {}, forget() {} });
  const entries = vi.mocked(showActions).mock.calls[0]?.[2];
  const trade = entries?.find(([name]) => name.includes('Trade'))?.[1];
  await trade?.();
  expect(say).toHaveBeenCalledWith('@ben wanna trade? 💱');
  expect(toast).toHaveBeenCalledOnce();
  const failure = new Error('same_text');
  say.mockRejectedValue(failure);
  await trade?.();
  expect(toast).toHaveBeenCalledOnce();
  expect(refuse).toHaveBeenCalledWith(failure);
});
