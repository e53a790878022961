import { expect, test, vi } from 'vitest';
import { send } from '../../../core/backend.ts';
import { Refusal } from '../../../core/errors.ts';
import { showNewest } from './feed.ts';
import { post } from './posting.ts';

vi.mock('../../../core/backend.ts', () => ({ send: vi.fn() }));
vi.mock('../need-name.ts', () => ({ needName: () => true }));
vi.mock('./feed.ts', () => ({ showNewest: vi.fn() }));
vi.mock('./drawing/attached.ts', () => ({ hasDrawing: () => false }));
vi.mock('./choice.ts', () => ({ chosenCall: { sym: 'AVAX', dir: 'bull', tf: '1w' }, priceNow: () => 20 }));
vi.mock('../../../shared/number-input.ts', () => ({ reportInvalidNumber: () => false, numberIn: () => 25 }));

test('after a lost answer, the newest calls show whether a new one was posted', async () => {
  const message = { textContent: '', scrollIntoView: () => {} };
  const parts: Record<string, object> = { bsmsg: message, bspost: {}, bstarget: {}, bsnote: { value: '' } };
  vi.stubGlobal('document', { getElementById: (id: string) => parts[id] ?? null });
  vi.mocked(send).mockRejectedValueOnce(new Refusal('maybe_done', 'maybe_done'));
  await post();
  expect(showNewest).toHaveBeenCalledOnce();
  expect(message.textContent).toContain('Look whether it is done');
});
