import { expect, test, vi } from 'vitest';
import { toast } from '../../../core/message.ts';
import { showWays } from '../../players/social/who.ts';
import { guestMenu } from './guest-menu.ts';

vi.mock('../../../core/message.ts', () => ({ toast: vi.fn() }));
vi.mock('../../players/social/who.ts', () => ({ showWays: vi.fn(), block: vi.fn() }));

test('whoever asks somebody for a trade again goes to it without being told what they have said', async () => {
  vi.stubGlobal('document', { createElement: () => ({ append() {}, dataset: {} }) });
  const tradeWith = vi.fn();
  vi.stubGlobal('__tradeWith', tradeWith);
  const say = () => Promise.reject(new Error('same_text'));
  guestMenu('@ben', { act() {}, say, close() {}, forget() {} });
  const ways = vi.mocked(showWays).mock.calls[0]?.[2];
  await ways?.find(([name]) => name.includes('Trade'))?.[1]();
  expect(tradeWith).toHaveBeenCalledWith('@ben');
  expect(toast).not.toHaveBeenCalled();
});
