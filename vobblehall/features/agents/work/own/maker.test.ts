import { expect, test, vi } from 'vitest';
import type { AgentJob, JobAgent } from '../../../../../records/agents/work.ts';
import { showMaker } from './maker.ts';

const { offered, fund } = vi.hoisted(() => ({
  offered: new Map<string, (button: unknown) => unknown>(),
  fund: vi.fn(async (_action, _args, said) => typeof said === 'function' && said()),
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

test('an agent that was just funded asks for no more before the city reloads', async () => {
  const job = {
    job: 'baker',
    cash: 0,
    uses: 900,
    earned: 0,
    sold: 0,
    made: 0,
    stock: {},
    markup: 1,
  } as never as AgentJob;
  const show = () => {
    offered.clear();
    showMaker({ append() {} } as never, { id: 1, name: 'Bo' } as JobAgent, job);
    return [...offered.keys()].filter((text) => text.startsWith('Give'));
  };
  const [give = ''] = show();
  await offered.get(give)?.({});
  expect(fund).toHaveBeenCalledOnce();
  expect(show()).toEqual([]);
});
