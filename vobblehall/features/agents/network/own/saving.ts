import type { NetAgent } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { leadTo } from '../../../../panel/scrolling/in-sight.ts';
import { el } from '../../../../shared/elements.ts';
import { isMistyped } from '../../../../shared/number-input.ts';
import { saidRules } from '../../zezo-exchange/rules.ts';
import { wake } from '../../zezo-exchange/state.ts';
import type { Draft } from './draft.ts';

/** Saves an agent's settings, and starts or pauses it. */
export function saveRow(box: HTMLElement, agent: NetAgent, draft: Draft) {
  const isLive = agent.status === 'live';
  const row = el('div', 'crow');
  const start = (button: HTMLButtonElement) => save(agent, draft, 'live', button);
  v3Btn(row, isLive ? 'Save' : 'Save and start', start, isLive ? 'ghost' : '');
  if (isLive) v3Btn(row, 'Pause', (button) => save(agent, draft, 'paused', button), 'ghost');
  box.append(row);
}

async function save(agent: NetAgent, draft: Draft, status: 'live' | 'paused', button: HTMLButtonElement) {
  if (status === 'live' && isMistyped(button.closest('.cbox'))) return;
  const { id, name, cfg, role } = agent;
  const rules = saidRules(draft.rules);
  if (status === 'live' && role === 'trader' && !rules.length)
    return toast('Write a rule with a price first, or it has nothing to do.');
  const [x, y] = draft.plot.split(',').map(Number);
  const args = {
    p_id: id,
    p_status: status,
    p_cfg: {
      markup: Number(draft.markup) || cfg.markup,
      floor: Number(draft.floor) || cfg.floor,
      restock: draft.restock,
    },
    p_rules: rules,
    p_budget: Number(draft.budget) || 0,
    p_shop_x: draft.plot ? x : null,
    p_shop_y: draft.plot ? y : null,
    p_shop_name: draft.shop.trim() || null,
  };
  if (!(await zezoAct('net_set', args, `${name} is ${status}`, button))) return;
  if (agent.status === 'new') leadTo(`[data-agent="${agent.key}"]`);
  await wake();
}
