import { percent } from '../../../records/text.ts';
import { walletDiscount } from '../../../records/wallet/payments.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { myKey } from '../../map/plots/identity.ts';
import { ZEZO } from '../../map/state.ts';
import { linkOut } from '../../panel/kit.ts';
import { el } from '../../shared/elements.ts';

/** Whether the player gets the discount for using a KORL Wallet. False until the server has answered. */
export let TLWON = false;

let request = { at: 0, who: '', answer: Promise.resolve() };

/** Reloads the discount, at most once a minute for each player and wallet. */
export function tlwdLoad() {
  const player = `${myKey()} ${ZEZO.me?.wallet}`;
  if (player !== request.who) TLWON = false;
  if (player !== request.who || Date.now() - request.at > 60_000)
    request = { at: Date.now(), who: player, answer: read() };
  return request.answer;
}

async function read() {
  if (!verified()) return;
  try {
    TLWON = (await rpc('empire_tlw_discount_me')).on;
  } catch {
    // Keeps the last answer.
  }
}

/** Shows that the player has the discount, or how to get it. */
export function tlwdBox(parent: HTMLElement) {
  const box = el('div', 'cdiscount');
  parent.append(box);
  fill(box);
  void tlwdLoad().then(() => fill(box));
}

const DISCOUNT_ON = `KORL Wallet: ${percent(walletDiscount.share)} off everything`;

/** Returns a line that explains a reduced price. Hidden without the discount. */
export function discountLine() {
  const line = el('small', 'up', DISCOUNT_ON);
  const show = () => {
    line.hidden = !TLWON;
  };
  show();
  void tlwdLoad().then(show);
  return line;
}

const NOT_ON = 'Not on palaces, deeds and what players sell.';

function fill(box: HTMLElement) {
  const text = el('span');
  box.replaceChildren(el('i', null, '🔐'), text);
  box.classList.toggle('on', TLWON);
  if (TLWON) {
    const note = `Taken off at checkout, for $KORL, AVAX and any token. ${NOT_ON}`;
    text.append(el('b', null, DISCOUNT_ON), note);
    return;
  }
  const instructions = `Use the KORL Wallet: link it and keep at least $${walletDiscount.dollars} in it. ${NOT_ON}`;
  text.append(
    el('b', null, `Get ${percent(walletDiscount.share)} off everything in Korl Zezo`),
    instructions,
  );
  linkOut(box, 'Get the wallet', '/app/wallet/');
}
