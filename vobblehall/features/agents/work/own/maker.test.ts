import { expect, test, vi } from 'vitest';
import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { showMaker } from './maker.ts';

const { offered, fund } = vi.hoisted(() => ({
  offered: new Map<string, (button: unknown) => unknown>(),
  fund: vi.fn(async (_action: string, _args: { p_amount: number }) => {}),
}));
vi.mock('../../../../map/sync/actions.ts', () => ({ zezoAct: fund }));
vi.mock('../../../../panel/kit.ts', () => ({
  v3Btn: (_: unknown, text: string, press: () => unknown) => offered.set(text, press) && {},
  choiceOf: () => ({}),
}));
vi.mock('../../../money/earning/figures.ts', () => ({ figuresOf() {} }));
vi.mock('../../../../shared/elements.ts', async (actual) => ({
  ...(await actual<object>()),
  el: () => ({ append() {} }),
}));

test('an agent can be given one of three amounts', async () => {
  const job = { cash: 0, stock: {}, markup: 1 } as never as AgentJob;
  showMaker({ append() {} } as never, { id: 1, name: 'Bo' } as JobAgent, job);
  for (const press of offered.values()) await press({});
  expect(fund.mock.calls.map(([, { p_amount }]) => p_amount)).toEqual([1000, 5000, 20_000]);
});
