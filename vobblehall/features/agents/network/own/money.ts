import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { linkOut, v3Btn } from '../../../../panel/kit.ts';
import { askNumber } from '../../../../shared/ask.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtYear, shortAddress } from '../../../../shared/format.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { LIMIT_DAYS } from '../../zezo-exchange/limits.ts';
import type { WalletState } from '../network-data.ts';
import { runWithWallet } from '../run-with-wallet.ts';
import { depositKorl, setSpending, withdrawKorl } from '../wallet.ts';
import { tradingSummary } from './trading.ts';

export function showMoney(box: HTMLElement, me: NetMe, agent: NetAgent, walletState: WalletState) {
  const { korl } = walletState;
  const { wallet, name, role, cfg } = agent;
  if (!wallet) return;
  const line = el('div', 'ckv big');
  line.append(el('span', null, '$KORL in the agent wallet'), el('b', null, korl === null ? '?' : fx(korl)));
  const buys = role !== 'shop' || cfg.restock.length > 0;
  box.append(line, el('small', buys && !hasSpendingLimit(agent) ? 'dn' : null, limitsInWords(agent)));
  if (role !== 'shop') box.append(el('small', null, tradingSummary(agent)));
  const row = el('div', 'crow');
  const isNext = role === 'trader' && agent.status === 'new' && !korl;
  v3Btn(row, 'Add $KORL', (button) => add(wallet, me.wallet, agent, button), isNext ? '' : 'ghost');
  if (korl) v3Btn(row, 'Withdraw', (button) => withdraw(wallet, me.wallet, korl, name, button), 'coin');
  v3Btn(row, 'Limits', (button) => changeLimits(wallet, me.wallet, agent, button), 'ghost');
  if (SETTINGS.agentExplorer) linkOut(row, 'Explorer', SETTINGS.agentExplorer + wallet);
  box.append(row);
  showOldWallets(box, agent, walletState);
}

/** Offers to withdraw $KORL from old agent wallets, whose owner is a wallet that the player linked earlier. */
export function showOldWallets(box: HTMLElement, { name }: NetAgent, { left }: WalletState) {
  for (const { wallet, owner, korl } of left) {
    const text = `Its old wallet holds ${fx(korl)} $KORL. Take them out with ${shortAddress(owner)}.`;
    box.append(el('p', null, text));
    v3Btn(box, 'Withdraw', (button) => withdraw(wallet, owner, korl, name, button), 'coin');
  }
}

function hasSpendingLimit({ limits }: NetAgent) {
  return Boolean(limits?.per_day && limits.until > cityNow() / 1000);
}

function limitsInWords(agent: NetAgent) {
  const { limits } = agent;
  if (!limits || !hasSpendingLimit(agent))
    return 'It may not spend anything now. Set its limits to let it buy.';
  const { per_trade, per_day, until } = limits;
  return `It may spend ${fx(per_trade)} $KORL per trade and ${fx(per_day)} per day, until ${fmtYear(1000 * until)}.`;
}

async function add(wallet: string, linked: string, { name, limits }: NetAgent, button: HTMLButtonElement) {
  const korl = await askNumber({
    title: `How much $KORL do you send to ${name}'s wallet?`,
    ...(limits?.per_day && { value: limits.per_day }),
    parts: true,
  });
  if (!korl) return;
  if (await runWithWallet(`$KORL for ${name}`, button, (say) => depositKorl(wallet, linked, korl, say)))
    done('Sent');
}

async function withdraw(wallet: string, owner: string, all: number, name: string, button: HTMLButtonElement) {
  const korl = await askNumber({
    title: 'How much $KORL do you take back to your Tessel Wallet?',
    text: `${name} has ${fx(all)} $KORL.`,
    value: all,
    most: all,
    parts: true,
  });
  if (!korl) return;
  const isDone = await runWithWallet(`$KORL from ${name}`, button, (say) =>
    withdrawKorl(wallet, owner, korl, say),
  );
  if (isDone) done('Withdrawn');
}

async function changeLimits(wallet: string, linked: string, agent: NetAgent, button: HTMLButtonElement) {
  const { name, limits } = agent;
  const perTrade = await askNumber({
    title: `Max $KORL per trade for ${name} (0 = stop trading)`,
    value: limits?.per_trade ?? 0,
    least: 0,
    parts: true,
  });
  if (perTrade === null) return;
  const perDay =
    perTrade &&
    (await askNumber({
      title: 'Max $KORL per day',
      value: Math.max(perTrade, limits?.per_day ?? 0),
      least: perTrade,
      parts: true,
    }));
  if (perDay === null) return;
  const isDone = await runWithWallet(`Limits of ${name}`, button, (say) =>
    setSpending(wallet, linked, { perTrade, perDay }, say),
  );
  if (isDone) done(perDay ? `Limits saved for ${LIMIT_DAYS} days` : 'Trading stopped');
}

function done(text: string) {
  toast(text);
  sfx('cash');
}
