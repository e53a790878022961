import { percent } from '../../../../records/text.ts';
import {
  citySale,
  KORL_DISCOUNT,
  type PayChain,
  type PayClaim,
} from '../../../../records/wallet/payments.ts';
import { toast } from '../../../core/message.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName } from '../../../shared/real.ts';
import { showPlayMoney } from '../play-money.ts';
import { discountLine } from '../wallet-discount.ts';
import { openChains, payToken, tokensOf } from './other-chains.ts';
import { failureMessage, type Order, payAvax } from './payment-methods.ts';

/** Resolves with undefined if the player declines the price. */
type PaymentMethod = (order: Order) => Promise<PayClaim | null | undefined>;
type Choose = (button: HTMLButtonElement, method: PaymentMethod) => void;

/**
 * Lets the player choose how to pay. Resolves with "korl" when that is their choice, with the city's answer once they
 * have paid in another coin, and with null when they closed the window. Closed while a payment runs, it only hides.
 */
export function payChoose(order: Order) {
  const dialog = el('dialog', 'cpay');
  dialog.ariaLabel = order.label;
  const head = el('header');
  head.append(el('h3', null, `💳 ${order.label}`));
  v3Btn(head, '✕', () => dialog.close(), 'ghost').ariaLabel = 'Close';
  const options = el('fieldset', 'cqs');
  const progress = el('p');
  progress.role = 'status';
  const treasury = `AVAX and other tokens go to the KORLAN treasury. $KORL is ${percent(KORL_DISCOUNT)} cheaper: half is burned, half goes to the KORLAN treasury.`;
  dialog.append(head, el('p', null, 'Choose how you want to pay.'));
  showPlayMoney(dialog);
  dialog.append(discountLine(), options, progress, el('small', null, treasury));

  return new Promise<'korl' | PayClaim | null>((resolve) => {
    const end = (outcome: 'korl' | PayClaim | null) => {
      resolve(outcome);
      dialog.close();
      dialog.remove();
    };
    const say = (text: string) => {
      progress.textContent = text;
      order.say(text);
    };
    /** Locks the other ways during a payment, so that nothing is paid twice. */
    const go: Choose = async (button, method) => {
      options.disabled = true;
      button.ariaBusy = 'true';
      try {
        const answer = await method({ ...order, say });
        if (answer !== undefined && answer?.error !== 'tx_failed') return end(answer);
      } catch (error) {
        if (!order.stopped.aborted) toast(failureMessage(error));
      }
      say('');
      options.disabled = false;
      button.ariaBusy = null;
      if (!dialog.open) end(null);
    };
    order.stopped.addEventListener('abort', () => end(null));
    dialog.onclose = () => {
      if (!options.disabled) end(null);
    };
    const korl = tile(
      '💎',
      'Pay with $KORL',
      `${pts(order.intent.amount)} $KORL · ${percent(KORL_DISCOUNT)} cheaper · 🔥 ${citySale.burned}% burned`,
    );
    korl.classList.add('rich');
    korl.append(el('em', null, 'Best price'));
    korl.onclick = () => end('korl');
    const avax = tile('🔺', 'Pay with AVAX', `Straight from your wallet on ${chainName()}`);
    avax.onclick = () => go(avax, payAvax);
    options.append(korl, avax);
    const chains = openChains();
    if (chains.length) options.append(anyToken(chains, go));
    document.body.append(dialog);
    dialog.showModal();
  });
}

function tile(icon: string, title: string, text: string) {
  const button = el('button', 'cq');
  button.type = 'button';
  button.append(el('span', 'qi', icon), el('b', null, title), el('small', null, text));
  return button;
}

function anyToken(chains: PayChain[], go: Choose) {
  const symbols = new Set(chains.flatMap((chain) => tokensOf(chain).map(({ symbol }) => symbol)));
  const places = chains.length === 1 ? chains[0]?.n : `${chains.length} chains`;
  const box = el('section', 'cbox');
  box.append(el('span', 'qi', '🌐'), el('b', null, 'Any token, any chain'));
  box.append(el('small', null, `${[...symbols].join(', ')} on ${places}`));
  const chain = choice(
    'Chain',
    chains.map(({ n }) => n),
  );
  const token = choice('Token', []);
  const fill = () => {
    const tokens = tokensOf(chains[chain.selectedIndex] as PayChain);
    token.replaceChildren(...tokens.map(({ symbol }) => new Option(symbol)));
  };
  // Preselects Ethereum, where most players have their coins.
  chain.selectedIndex = Math.max(
    0,
    chains.findIndex(({ n }) => n === 'Ethereum'),
  );
  chain.onchange = fill;
  fill();
  const row = el('div', 'cfield');
  row.append(chain, token);
  v3Btn(row, 'Pay', (button) => {
    const from = chains[chain.selectedIndex] as PayChain;
    const coin = tokensOf(from)[token.selectedIndex];
    if (coin) go(button, (order) => payToken(order, from, coin));
  });
  box.append(row);
  return box;
}

function choice(name: string, entries: string[]) {
  const select = el('select');
  select.ariaLabel = name;
  select.append(...entries.map((entry) => new Option(entry)));
  return select;
}
