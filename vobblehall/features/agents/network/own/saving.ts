import type { NetAgent } from '../../../../../records/agents/network.ts';
import { rpc } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import type { Form } from '../../../../map/sync/forms.ts';
import { saveForm } from '../../../../map/sync/forms.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { followPart } from '../../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../../shared/elements.ts';
import { reportInvalidNumber } from '../../../../shared/number-input.ts';
import { completeRules } from '../../zezo-exchange/rules.ts';
import { matchOrders } from '../../zezo-exchange/state.ts';
import { NETWORK_DATA } from '../network-data.ts';
import { type Draft, settingsOf } from './draft.ts';

export function saveRow(box: HTMLElement, agent: NetAgent, form: Form<Draft>) {
  const isLive = agent.status === 'live';
  const row = el('div', 'crow');
  const start = (button: HTMLButtonElement) => save(agent, form, 'live', button);
  v3Btn(row, isLive ? 'Save' : 'Save and start', start, isLive ? 'ghost' : '');
  if (isLive) v3Btn(row, 'Pause', (button) => save(agent, form, 'paused', button), 'ghost');
  box.append(row);
}

async function save(
  agent: NetAgent,
  form: Form<Draft>,
  status: 'live' | 'paused',
  button: HTMLButtonElement,
) {
  if (status === 'live' && reportInvalidNumber(button.closest('.cbox'))) return;
  const { key, id, name } = agent;
  const saved = await saveForm(
    'net_set',
    {
      form,
      id,
      // A shop that has lost its plot only gets a new one when it starts.
      change: { status, ...(status === 'paused' && { plot: '' }) },
      isAlone: status === 'paused',
      read: async () => {
        const me = await rpc('net_me');
        return settingsOf(me.agents.find((each) => each.id === id) ?? agent, me);
      },
      args: (settings) => argsOf(agent, settings),
      words: ['shop'],
    },
    (settings) => `${name} is ${settings.status}`,
    button,
  );
  if (!saved) return;
  await NETWORK_DATA.read();
  refreshScreen('network');
  if (agent.status === 'new') followPart(`[data-agent="${key}"]`);
  await matchOrders();
}

function argsOf({ id, cfg, role }: NetAgent, settings: Draft) {
  const { status, plot, shop, budget, markup, floor, restock } = settings;
  const rules = completeRules(settings.rules);
  if (status === 'live' && role === 'trader' && !rules.length)
    return void toast('Write a rule with a price first, or it has nothing to do.');
  const [x, y] = plot.split(',').map(Number);
  return {
    p_id: id,
    p_status: status,
    p_cfg: { markup: Number(markup) || cfg.markup, floor: Number(floor) || cfg.floor, restock },
    p_rules: rules,
    p_budget: Number(budget) || 0,
    p_shop_x: plot ? x : null,
    p_shop_y: plot ? y : null,
    p_shop_name: shop.trim() || null,
  };
}
