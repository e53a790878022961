import type { MeRecord } from '../../../records/city.ts';
import { TIERS } from '../../../records/wallet/holdings.ts';
import { zezoPanel } from '../../map/showing.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { showScreen, V3P } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { ago, pts, shortAddress } from '../../shared/format.ts';
import { tierProgress } from './korl-power.ts';
import { v3Fn, v3Link } from './linking.ts';
import { lockBox } from './locks/lock-box.ts';
import { showTiers } from './tiers.ts';

let showActions: ReturnType<typeof linkActions>;
let showLocks: ReturnType<typeof lockBox>;

/** Creates the buttons and fields once, as the panel is rebuilt while the player answers in the wallet. */
export function install() {
  showActions = linkActions();
  showLocks = lockBox();
}

export function screen(body: HTMLElement, me: MeRecord) {
  v3Head(body, '🐋 $KORL holder perks', 'Hold or lock $KORL, get a stronger city');
  const box = v3Box(body, 'Your status');
  const { wallet } = me;
  kv(box, 'Wallet', wallet ? shortAddress(wallet) : 'Not linked');
  showStatus(box, me);
  showActions(box, me);
  showTiers(body, me);
  showLocks(body);
}

function showStatus(box: HTMLElement, { perks }: MeRecord) {
  const { wallet, hold = 0, tier = 0, mult = 1, holder } = perks ?? {};
  kv(box, '$KORL counted', pts(hold));
  kv(box, 'Tier', TIERS[tier - 1]?.name ?? 'None', tier ? 'gold' : '');
  kv(box, 'Rent multiplier', `×${mult.toFixed(2)}`);
  const plots = TIERS[tier - 1]?.plots;
  if (plots) kv(box, 'More plots', `+${plots}`);
  box.append(...tierProgress(tier, hold, Boolean(wallet)));
  if (holder?.checked_at)
    box.append(
      el(
        'small',
        null,
        `Checked ${ago(holder.checked_at)}. Balances refresh every hour. New $KORL counts after an hour.`,
      ),
    );
}

function linkActions() {
  const buttons = el('div', 'crow');
  const line = el('p');
  line.role = 'status';
  const link = v3Btn(buttons, '', (button) => v3Link(button, line));
  const refresh = v3Btn(buttons, '↻ Refresh now', (button) =>
    v3Fn({ action: 'me' }, button, line, 'Updated.'),
  );
  refresh.classList.add('ghost');
  const buy = v3Btn(buttons, 'Buy $KORL', () => showScreen('trade'), 'ghost');
  const promise =
    'You sign a free message to prove the wallet is yours. No transaction, no gas, and we never move your tokens.';
  const explanation = el('small', null, promise);
  // Clears the last message when the player leaves the screen.
  zezoPanel.after('holder perks', () => {
    if (!line.isConnected) line.textContent = '';
  });

  return (box: HTMLElement, { wallet }: MeRecord) => {
    link.textContent = wallet ? 'Link another wallet' : '🔗 Link my wallet';
    link.classList.toggle('ghost', Boolean(wallet));
    refresh.hidden = !wallet;
    buy.hidden = !wallet || !V3P.trade;
    box.append(buttons, line, explanation);
  };
}
