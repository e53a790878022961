/*
 * Shows the trading agent's rules, budget, switch and log, and saves changes to them. `draftOf`
 * supplies one form whose `here` part is edited directly by the rule editor and the budget field.
 * Either switch button passes that form to `save`, which turns it into arguments with `argsOf` and
 * reloads the exchange afterwards. `XC.draft` holds rules brought in from the adviser and stays
 * until a save succeeds.
 */
import type { TradingAgent } from '../../../../records/agents/zezo-exchange.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import type { Form } from '../../../map/sync/forms.ts';
import { saveForm } from '../../../map/sync/forms.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtOwnShort } from '../../../shared/format.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { chainName } from '../../../shared/real.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { draftOf, settingsOf } from './draft.ts';
import { numberField } from './fields.ts';
import { fx } from './figures.ts';
import { linkButton } from './first-steps.ts';
import { areInactive } from './limits.ts';
import { completeRules, writeRules } from './rules.ts';
import { rulesHelp } from './rules-help.ts';
import { type AgentSettings, type Exchange, matchAndReload, show, XC } from './state.ts';

const MAX_LOGGED = 10;

export function showAgent(body: HTMLElement, exchange: Exchange) {
  const { m, me, limits } = exchange;
  if (!me) return showSignInPrompt(body, 'Sign in to set up your trading agent.');
  const { agent, wallet } = me;
  const box = v3Box(body, 'Your trading agent', 'cxagent');
  const about =
    'It checks the exchange every minute and follows your rules: buy a company when the price is at or below your buy price, sell when buyers pay at least your sell price, up to your max shares and within your budget.';
  box.append(el('p', null, about));
  if (XC.draft) {
    const filled = 'Rules from your Zezo Trader are filled in below. Check them and switch the agent on.';
    box.append(el('p', 'gold', filled));
  }
  const form = draftOf(agent);
  const draft = form.here;
  const codes = m.companies.map(({ code }) => code);
  // Changes to the rules land in the draft itself, so drawing the tab again through the callback
  // doesn't lose them.
  writeRules(box, draft.rules, codes, () => show('agent'));
  numberField(box, 'Budget in $KORL', draft.budget, {
    empty: 0,
    least: 0,
    parts: true,
    write: (text) => {
      draft.budget = text;
    },
  });
  if (agent.budget) box.append(el('small', null, `Spent ${fx(agent.spent)} of ${fx(agent.budget)} $KORL`));
  // The switch appears only once a wallet is linked; until then the rules can be written but not
  // saved here.
  if (!wallet) linkButton(box);
  else showSwitch(box, agent, form);
  rulesHelp(box);
  // Limits that couldn't be read are null and give no warning, as nothing is known about them
  // then.
  if (wallet && m.contract && limits && areInactive(limits)) {
    box.append(el('p', 'dn', 'It can only sell so far: to buy, it needs your limits.'));
    v3Btn(box, 'Set your limits', () => show('limits'), 'ghost');
  }
  showLog(body, agent);
  const safety = `Your agent only trades within your Limits on ${chainName()}. It cannot withdraw anything: every $KORL goes straight from your wallet to the seller.`;
  body.append(el('small', null, safety));
}

function showSwitch(box: HTMLElement, { active }: TradingAgent, form: Form<AgentSettings>) {
  const row = el('div', 'crow');
  // Returns a click handler with the wanted state fixed. Both buttons save the form, so switching
  // off isn't a separate request.
  const switchTo = (isOn: boolean) => (button: HTMLButtonElement) => save(isOn, form, button);
  v3Btn(row, active ? 'Save and keep it on' : 'Switch the agent on', switchTo(true));
  if (active) v3Btn(row, 'Switch off', switchTo(false), 'ghost');
  box.append(row);
}

async function save(active: boolean, form: Form<AgentSettings>, button: HTMLButtonElement) {
  // Checks the number fields only when the agent will be on. A half-typed budget mustn't keep a
  // player from switching it off.
  if (active && reportInvalidNumber(button.closest('.cbox'))) return;
  const saved = await saveForm(
    'exchange_agent_set',
    {
      form,
      change: { active },
      isAlone: !active,
      // Goes through `settingsOf`, so the fresh settings have the same shape as the form, with the
      // budget as text.
      read: async () => settingsOf((await rpc('exchange_me')).agent),
      args: argsOf,
    },
    (settings) => (settings.active ? 'Trading agent is on' : 'Trading agent is off'),
    button,
  );
  if (!saved) return;
  // Left in place, the adviser's rules would fill the form again the next time `draftOf` finds no
  // form.
  XC.draft = null;
  await matchAndReload();
}

/**
 * Turns the form into arguments for the server, or returns undefined after telling the player what
 * is missing. An agent that is switched off may have no rules and no budget.
 */
function argsOf({ active, ...settings }: AgentSettings) {
  const rules = completeRules(settings.rules);
  const budget = Number(settings.budget) || 0;
  if (active && !rules.length) return void toast('Write a rule with a price first, or it has nothing to do.');
  // Only buying needs a budget: a rule with `buy_below` 5 and an empty budget is refused, while a
  // rule that only sells passes with 0.
  if (active && !budget && rules.some(({ buy_below }) => buy_below))
    return void toast('To buy, it needs a budget. Say how much $KORL it may spend.');
  return { p_active: active, p_rules: rules, p_budget: budget };
}

function showLog(body: HTMLElement, { log }: TradingAgent) {
  if (!log.length) return;
  const box = v3Box(body, 'What your agent did', 'cxlist');
  for (const { at, text } of log.slice(0, MAX_LOGGED)) {
    const line = el('div');
    const entry = el('span');
    // `at` is in seconds and `Date` expects milliseconds.
    entry.append(el('small', null, fmtOwnShort(new Date(1000 * at).toISOString())), el('span', null, text));
    line.append(entry);
    box.append(line);
  }
}
