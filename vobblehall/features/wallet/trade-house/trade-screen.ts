import { toast } from '../../../core/message.ts';
import { P } from '../../../core/page/prices.ts';
import { GE, pzWallet } from '../../../core/wallet/provider.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { linkOut, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el, say } from '../../../shared/elements.ts';
import { pts, usd } from '../../../shared/format.ts';
import { numberIn, reportInvalidNumber, takeNumbers } from '../../../shared/number-input.ts';
import { chainName, hasExchange } from '../../../shared/real.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { showPlayMoney } from '../play-money.ts';
import { buy, pendingPurchase, resumePurchase, TH_AVAX, THS, thDeps, thQuote, whyNot } from './buying.ts';

const TYPING_DELAY_MS = 450;
/** Quotes are only valid for this time. A purchase with an older one would fail, and still cost its fee. */
const QUOTE_TTL_MS = 60_000;
const chains = SETTINGS.routeChains.split(',').length;

/** What $KORL is for, by the screen that has to be installed. */
const uses = { deeds: 'Deeds', lakehouse: 'land', village: 'homes', pets: 'pets', nftmarket: 'NFTs' };

let showForm: ReturnType<typeof buyingForm>;

export function install() {
  showForm = buyingForm();
}

export function screen(body: HTMLElement) {
  v3Head(body, '🏦 Trade House', 'Buy $KORL with any coin, on any chain');
  const facts = v3Box(body);
  const price = Number(P.get('KORL')?.price);
  kv(facts, '$KORL price', price ? usd(price) : '…');
  showPlayMoney(facts);
  const open = Object.entries(uses).flatMap(([key, name]) => (hasEntry(key) ? name : []));
  if (open.length) kv(facts, 'Used for', open.join(', '));
  const coins =
    chains > 2
      ? `AVAX, USDC, ETH or almost any token on ${chains} chains`
      : 'AVAX, or with ETH from Ethereum';
  const explanation = `It is swapped and bridged for you, and the $KORL arrives in your wallet on ${chainName()}. Use it for deeds and everything in Korl Zezo that is paid in $KORL.`;
  body.append(el('p', null, `Pay with ${coins}. ${explanation}`));
  showForm(body);
  if (hasExchange()) linkOut(body, 'More options on the Bourseway ↗', '/trade/');
}

/** Creates the elements once, as the panel is rebuilt while the player answers in the wallet. */
function buyingForm() {
  const chip = el('button', 'btn sm ghost cpaywith');
  chip.type = 'button';
  const field = el('label', 'cfield');
  const input = takeNumbers(el('input'), { parts: true });
  field.append(el('span', null, 'Amount'), input);
  const price = el('p', 'cquote');
  price.role = 'status';
  const line = el('p');
  line.role = 'status';
  const row = el('div', 'crow');
  const button = v3Btn(row, 'Buy $KORL', press);
  const newRequest = requestOrder();
  let typing: ReturnType<typeof setTimeout>;

  zezoPanel.after('Trade House', () => {
    // Clears the last message when the player leaves the screen.
    if (!line.isConnected && !THS.busy) say(line, '');
  });
  input.oninput = () => {
    discardQuote();
    clearTimeout(typing);
    typing = setTimeout(quote, TYPING_DELAY_MS);
  };
  chip.onclick = choose;

  function discardQuote() {
    THS.amt = input.value;
    THS.q = undefined;
    say(price, '');
    return newRequest();
  }

  async function quote() {
    const { isLatest } = discardQuote();
    if (!numberIn(input)) return;
    if (!GE()) return say(price, 'Open Korl Zezo in your wallet app to buy.');
    say(price, 'Finding the best route…');
    const quote = await thQuote(THS.amt).catch((error: Error) => error);
    if (!isLatest()) return;
    if (quote instanceof Error || !('out' in quote)) {
      const isAmount = /amount/i.test(String(quote?.message));
      const text = 'No route for this token right now. Try another token or amount.';
      return say(price, isAmount ? 'Fill in an amount.' : text);
    }
    THS.q = quote;
    const korl = quote.out / 10n ** 18n;
    const dollars = Number(korl) * Number(P.get('KORL')?.price);
    const minutes = Math.round((quote.j.estimate?.executionDuration ?? 0) / 60);
    const worth = dollars > 0 ? ` ≈ ${usd(dollars)}` : '';
    say(price, `You get ≈ ${pts(Number(korl))} $KORL${worth}${minutes > 1 ? ` · ≈ ${minutes} min` : ''}`);
  }

  async function choose() {
    if (!GE()) return toast('Open Korl Zezo in your wallet app to buy $KORL.');
    chip.disabled = true;
    try {
      const [{ open }, me] = await Promise.all([thDeps(), pzWallet()]);
      const chain = { chainId: SETTINGS.chainId, chainName: chainName() };
      open({
        me,
        ...chain,
        pick(asset) {
          THS.pay = asset;
          discardQuote();
          showScreen('trade');
        },
      });
    } catch {
      toast('Could not open the token list. Try again.');
    }
    chip.disabled = false;
  }

  function press() {
    if (THS.busy || reportInvalidNumber(input)) return;
    const { q } = THS;
    if (!q || Date.now() - q.at > QUOTE_TTL_MS) return quote();
    return run(async (tell) => {
      const end = await buy(q, tell);
      input.value = '';
      discardQuote();
      return end;
    });
  }

  /** Shows the progress and the result of a purchase. It only counts as successful once the $KORL has arrived. */
  async function run(work: (tell: (text: string) => void) => ReturnType<typeof buy>) {
    THS.busy = true;
    button.disabled = true;
    try {
      const end = await work((text) => say(line, text));
      if (end === 'arrived') line.className = 'up';
    } catch (error) {
      say(line, whyNot(error), 'dn');
    }
    THS.busy = false;
    button.disabled = false;
  }

  return (body: HTMLElement) => {
    const { s, chain, l } = THS.pay ?? TH_AVAX;
    chip.replaceChildren();
    if (l) {
      const logo = el('img', 'ctoken');
      Object.assign(logo, { referrerPolicy: 'no-referrer', alt: '', src: l });
      chip.append(logo);
    }
    chip.append(el('b', null, s), ` on ${chain.n} ▾`);
    input.placeholder = `Amount of ${s}`;
    if (input.value !== THS.amt) input.value = THS.amt;
    const box = v3Box(body, null, 'awning');
    const pay = el('div', 'ckv');
    pay.append(el('span', null, 'Pay with'), chip);
    box.append(pay, field, price, row, line);
    const left = pendingPurchase();
    if (left && !THS.busy) run((tell) => resumePurchase(left, tell));
    else if (THS.amt && !THS.q && !price.textContent) quote();
  };
}
