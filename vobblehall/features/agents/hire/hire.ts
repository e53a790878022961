import { whenCalled } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { showAchievementsSoon } from '../../guide/tell-soon.ts';
import { managerHelp } from '../../home-screen/neighbourhood/manager.ts';
import { paidFor } from '../../wallet/payments/paid-for.ts';
import { rulesHelp } from '../zezo-exchange/rules-help.ts';
import { isHire } from './hire-function.ts';
import { openAgent, openTrader } from './open-agent.ts';

const markPaid = whenCalled(() => import('./following.ts'), 'markPaid');

export function install() {
  V3P.agenthq = whenOpened(() => import('./headquarters.ts'));
  CG_IT.agenthq = {
    icon: '🤝',
    title: 'Hire an agent',
    subtitle: 'Zezo agents for your city, clan and trading',
    words: 'hq adviser advice plan help expert',
  };
  if (SETTINGS.hireEscrow) offerHelp();
  paidFor.after('hired agents', (purchase) => {
    if (!isHire(purchase)) return;
    // If the page was reloaded since, nothing else marks the task as paid.
    void markPaid(purchase);
    showAchievementsSoon();
  });
  Object.assign(CERR, {
    hires_closed: 'Nobody can be hired right now.',
    no_adviser: 'This agent is not available right now.',
    clan_first: 'Join a clan first.',
    land_first: 'Buy land first.',
    no_bargain: 'Nobody sells below worth today.',
    small_budget: 'No company sells a share for so little. Come back with a hundred or two.',
    empty_field: 'Fill in the whole form.',
    bad_field: 'Something in the form is too long.',
    bad_amount: 'Write a whole number, like 1,500.',
    no_task: 'This task is not known any more. Nothing was paid for it.',
    task_underpaid: 'The payment was too small. It comes back to your wallet after the deadline.',
    other_coin: 'The payment came in another coin. It comes back to your wallet after the deadline.',
    other_adviser: 'The payment was for another agent. It comes back to your wallet after the deadline.',
    no_hire_event: 'That transaction did not pay for an agent.',
  });
}

/** Offers agents on the screens where they can help. */
function offerHelp() {
  managerHelp.after('full plan', (box) => {
    v3Btn(box, 'Get a full plan from Zezo Manager · $1', () => openAgent('zezo-manager'), 'ghost');
  });
  rulesHelp.after('Zezo Trader', (box) => {
    v3Btn(box, 'Ask the Zezo Trader agent for rules', () => openTrader(), 'ghost');
  });
}
