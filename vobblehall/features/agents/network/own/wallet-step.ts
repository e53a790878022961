import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { followPart } from '../../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../../shared/elements.ts';
import { shortAddress } from '../../../../shared/format.ts';
import { reportInvalidNumber } from '../../../../shared/number-input.ts';
import { chainName } from '../../../../shared/real.ts';
import { numberField } from '../../zezo-exchange/fields.ts';
import { LIMIT_DAYS } from '../../zezo-exchange/limits.ts';
import { matchOrders } from '../../zezo-exchange/state.ts';
import { NETWORK_DATA, type WalletState } from '../network-data.ts';
import { runWithWallet } from '../run-with-wallet.ts';
import { deployWallet } from '../wallet.ts';
import { showOldWallets } from './money.ts';
import { tradingSummary } from './trading.ts';

/** Milliseconds between two checks of a new wallet. */
const CHECK_INTERVAL_MS = 5000;

/** Limits in $KORL as typed, by agent id. */
const typed = new Map<number, { perTrade: string; perDay: string }>();

function limitsFor({ id }: NetAgent) {
  const limits = typed.get(id) ?? { perTrade: '5000', perDay: '20000' };
  typed.set(id, limits);
  return limits;
}

/** Shows how to create an agent's wallet, or continues where an earlier attempt has stopped. */
export function walletStep(box: HTMLElement, me: NetMe, agent: NetAgent, walletState: WalletState) {
  if (agent.wallet && walletState.owner === me.wallet) return showChecking(box, agent.wallet);
  const about = `Step 1: make the Agent Tessel Wallet. Send this from your KORL Tessel Wallet: it becomes the only owner. You choose how much the agent may spend per trade and per day (${LIMIT_DAYS} days). Then add $KORL to it.`;
  box.append(el('p', null, about));
  if (agent.older.length) showRest(box, agent);
  else if (agent.wallet) box.append(el('p', 'gold', 'Did you cancel in your wallet? Make it again below.'));
  showOldWallets(box, agent, walletState);
  const limits = limitsFor(agent);
  const fields = el('div', 'cxfields');
  numberField(fields, 'Max per trade ($KORL)', limits.perTrade, {
    least: 0,
    parts: true,
    write: (text) => {
      limits.perTrade = text;
    },
  });
  numberField(fields, 'Max per day ($KORL)', limits.perDay, {
    least: 0,
    parts: true,
    write: (text) => {
      limits.perDay = text;
    },
  });
  box.append(fields);
  v3Btn(box, 'Make the Agent Tessel Wallet', (button) => make(me, agent, button));
}

function showRest(box: HTMLElement, agent: NetAgent) {
  const rests = `${agent.name} rests, as you have linked another wallet. Link the old one again, or make a new wallet here.`;
  box.append(el('p', 'gold', rests));
  if (Object.keys(agent.holdings).length) box.append(el('small', null, tradingSummary(agent)));
}

async function make({ wallet: linked }: NetMe, agent: NetAgent, button: HTMLButtonElement) {
  if (reportInvalidNumber(button.closest('.cbox'))) return;
  const limits = limitsFor(agent);
  const [perTrade, perDay] = [Number(limits.perTrade), Number(limits.perDay)];
  const isMade = await runWithWallet(`${agent.name}'s wallet`, button, async (say) => {
    await deployWallet(agent, linked, { perTrade, perDay }, say);
    await matchOrders();
  });
  if (!isMade) return;
  toast(`${agent.name} has its own wallet.`);
  sfx('cash');
  followPart(`[data-agent="${agent.key}"]`);
}

/** The wallet is on the chain, but the server hasn't confirmed it yet. */
function showChecking(box: HTMLElement, wallet: string) {
  const line = el(
    'p',
    'gold',
    `Checking ${shortAddress(wallet)} on ${chainName()}. This takes about a minute.`,
  );
  box.append(line);
  let askedAt = Date.now();
  everySecond(line, () => {
    if (Date.now() - askedAt < CHECK_INTERVAL_MS || document.hidden) return;
    askedAt = Date.now();
    void check();
  });
  v3Btn(box, 'Check again', check, 'ghost');
}

async function check() {
  await matchOrders();
  await NETWORK_DATA.read();
}
