import type { PayChain, PayClaim } from '../../../../records/wallet/payments.ts';
import { toast } from '../../../core/message.ts';
import { wayToKorl } from '../../../panel/about-korl.ts';
import { closeFor } from '../../../panel/closed.ts';
import { folded } from '../../../panel/folded.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { chainName, isPlayMoney } from '../../../shared/real.ts';
import { whyCheaper } from '../wallet-discount.ts';
import { stepOf } from './note.ts';
import { openChains, payToken, tokensOf } from './other-chains.ts';
import { type Order, payAvax, whatFailed } from './roads.ts';

/** Resolves with undefined if the player declines the price. */
type Way = (order: Order) => Promise<PayClaim | null | undefined>;
type Choose = (button: HTMLButtonElement, way: Way) => void;

/**
 * Lets the player choose how to pay. Resolves with "korl" for $KORL, with the server's answer after a payment in
 * another coin, and with null if the dialog was closed. During a payment, closing only hides it. `purse` is the balance
 * of play money, if known.
 */
export function payChoose(order: Order, purse: number | null) {
  const dialog = el('dialog', 'cpay');
  dialog.ariaLabel = order.label;
  const head = el('header');
  head.append(el('h3', null, `💳 ${order.label}`));
  v3Btn(head, '✕', () => dialog.close(), 'ghost').ariaLabel = 'Close';
  const ways = el('fieldset', 'cqs');
  const progress = el('p');
  progress.role = 'status';
  const treasury = el(
    'small',
    null,
    'AVAX and other tokens go to the KORLAN treasury. $KORL is 5% cheaper: half is burned, half goes to the KORLAN treasury.',
  );
  const isPlay = isPlayMoney();
  const isShort = purse !== null && purse < Number(order.intent.amount);
  const about = el('p', null, isPlay ? inPurse(purse, isShort) : 'Choose how you want to pay.');
  dialog.append(head, about, whyCheaper(), ways, progress);

  return new Promise<'korl' | PayClaim | null>((resolve) => {
    const end = (outcome: 'korl' | PayClaim | null) => {
      resolve(outcome);
      dialog.close();
      dialog.remove();
    };
    const say = (text: string) => {
      progress.textContent = stepOf(text);
      order.say(text);
    };
    /** Locks the other ways during a payment, so that nothing is paid twice. */
    const go: Choose = async (button, way) => {
      ways.disabled = true;
      button.ariaBusy = 'true';
      try {
        const answer = await way({ ...order, say });
        if (answer !== undefined && answer?.error !== 'tx_failed') return end(answer);
      } catch (error) {
        if (!order.stopped.aborted) toast(whatFailed(error));
      }
      say('');
      ways.disabled = false;
      button.ariaBusy = null;
      if (!dialog.open) end(null);
    };
    order.stopped.addEventListener('abort', () => end(null));
    dialog.onclose = () => {
      if (!ways.disabled) end(null);
    };
    const amount = `${pts(order.intent.amount)} $KORL`;
    const korl = tile('💎', 'Pay with $KORL', isPlay ? amount : `${amount} · 5% cheaper · 🔥 50% burned`);
    korl.onclick = () => end('korl');
    if (isShort) closeFor(korl, 'short_of_korl');
    else {
      korl.classList.add('rich');
      korl.append(el('em', null, 'Best price'));
    }
    const avax = tile('🔺', 'Pay with AVAX', `Straight from your wallet on ${chainName()}`);
    avax.onclick = () => go(avax, payAvax);
    const chains = openChains();
    const others = [avax, ...(chains.length ? [anyToken(chains, go)] : [])];
    ways.append(korl);
    // Players with play money are usually new, and don't know other coins.
    if (isPlay && !isShort)
      folded(ways, 'ways to pay', 'Other ways to pay', (part) => part.append(...others, treasury));
    else {
      ways.append(...others);
      dialog.append(treasury);
    }
    document.body.append(dialog);
    dialog.showModal();
  });
}

function inPurse(purse: number | null, isShort: boolean) {
  if (purse === null) return wayToKorl();
  const has = `You have ${pts(purse)} $KORL.`;
  return isShort ? `${has} That is too little, but AVAX works, too.` : has;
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
