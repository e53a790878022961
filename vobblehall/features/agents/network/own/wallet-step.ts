import type { NetAgent, NetMe } from '../../../../../records/agents/network.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { everySecond } from '../../../../panel/each-second.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { leadTo } from '../../../../panel/scrolling/in-sight.ts';
import { el } from '../../../../shared/elements.ts';
import { shortAddress } from '../../../../shared/format.ts';
import { isMistyped } from '../../../../shared/number-input.ts';
import { chainName } from '../../../../shared/real.ts';
import { numberField } from '../../zezo-exchange/fields.ts';
import { fx } from '../../zezo-exchange/figures.ts';
import { wake } from '../../zezo-exchange/state.ts';
import { byWallet } from '../asking.ts';
import { KNOWN, type Purse } from '../known.ts';
import { makeWallet } from '../wallet.ts';
import { withdraw } from './money.ts';
import { tradedSoFar } from './trading.ts';

/** Milliseconds between two looks whether the city knows a new wallet yet. */
const PAUSE = 5000;

/** In $KORL, as the player has typed them. */
const typed = { perTrade: '5000', perDay: '20000' };

/** How an agent gets its wallet, from wherever an earlier try has ended. */
export function walletStep(box: HTMLElement, me: NetMe, agent: NetAgent, purse: Purse) {
  if (agent.wallet && purse.owner === me.wallet) return showChecking(box, agent.wallet);
  const about =
    'Send this from your KORL Tessel Wallet: it becomes the only owner. You choose how much the agent may spend per trade and per day (30 days).';
  box.append(el('p', null, about));
  if (purse.owner) showOld(box, agent, purse.owner, purse.korl);
  else if (agent.wallet) box.append(el('p', 'gold', 'Did you cancel in your wallet? Make it again below.'));
  const fields = el('div', 'cxfields');
  numberField(fields, 'Max per trade ($KORL)', typed.perTrade, {
    least: 0,
    parts: true,
    write: (text) => {
      typed.perTrade = text;
    },
  });
  numberField(fields, 'Max per day ($KORL)', typed.perDay, {
    least: 0,
    parts: true,
    write: (text) => {
      typed.perDay = text;
    },
  });
  box.append(fields);
  v3Btn(box, 'Make the Agent Tessel Wallet', (button) => make(me, agent, button));
}

/** Once the agent has a new wallet, nothing leads to the old one any more. */
function showOld(box: HTMLElement, agent: NetAgent, owner: string, korl: number | null) {
  const { name, wallet, holdings } = agent;
  const rests = `${name} rests, as you have linked another wallet. Link the old one again, or make a new wallet here.`;
  box.append(el('p', 'gold', rests));
  if (Object.keys(holdings).length) box.append(el('small', null, tradedSoFar(agent)));
  if (!wallet || !korl) return;
  const left = `Its old wallet holds ${fx(korl)} $KORL. Take them out first, with ${shortAddress(owner)}.`;
  box.append(el('p', null, left));
  v3Btn(box, 'Withdraw', (button) => withdraw(wallet, owner, korl, name, button), 'coin');
}

async function make({ wallet: linked }: NetMe, agent: NetAgent, button: HTMLButtonElement) {
  if (isMistyped(button.closest('.cbox'))) return;
  const [perTrade, perDay] = [Number(typed.perTrade), Number(typed.perDay)];
  if (perTrade > perDay) return toast('The max per trade cannot be more than the max per day.');
  const isMade = await byWallet(`${agent.name}'s wallet`, button, async (say) => {
    await makeWallet(agent, linked, { perTrade, perDay }, say);
    await wake();
  });
  if (!isMade) return;
  toast(`${agent.name} has its own wallet.`);
  sfx('cash');
  leadTo(`[data-agent="${agent.key}"]`);
}

/** The chain has it already, and the city looks there now and then. */
function showChecking(box: HTMLElement, wallet: string) {
  const line = el(
    'p',
    'gold',
    `Checking ${shortAddress(wallet)} on ${chainName()}. This takes about a minute.`,
  );
  box.append(line);
  let askedAt = Date.now();
  everySecond(line, () => {
    if (Date.now() - askedAt < PAUSE || document.hidden) return;
    askedAt = Date.now();
    void check();
  });
  v3Btn(box, 'Check again', check, 'ghost');
}

async function check() {
  await wake();
  await KNOWN.read();
}
